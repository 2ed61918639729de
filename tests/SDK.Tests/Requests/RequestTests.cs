namespace Tervik.SDK.Tests.Requests;

public class RequestTests : FreshRun
{
    [Fact]
    public void A_request_reaches_those_who_listen_and_is_forgotten_when_nobody_does()
    {
        var heard = new List<string>();
        Messages.Show("too early", 1);
        AudioController.Play(AudioController.SoundUITap, 1);
        Effects.Play(default, "dust");

        Messages.OnMessageShowRequested += (text, seconds) => heard.Add($"{text} for {seconds} s");
        Messages.Show("Hello", 2);
        Assert.Equal(["Hello for 2 s"], heard);
    }

    [Fact]
    public void A_dialog_is_asked_at_once_or_when_the_screen_is_free()
    {
        var heard = new List<string>();
        Messages.OnDialogRequested += (title, _, message, icons, isQueued, buttons) =>
            heard.Add($"{title}|{message}|{icons?.Count()}|{isQueued}|{string.Join(',', buttons)}");
        Messages.ShowDialog("Sell?", null, "All of it", "Yes", "No");
        Messages.ShowDialogQueued("Gift", null, [], "Thanks");
        Messages.ShowDialogQueued("Both", null, "text", [], "Fine");
        Assert.Equal(["Sell?|All of it||False|Yes,No", "Gift||0|True|Thanks", "Both|text|0|True|Fine"], heard);
    }
}
