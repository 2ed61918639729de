namespace Tervik.SDK.Tests.GUI;

public class GUIControllerTests : FreshRun
{
    [Fact]
    public void A_dialog_is_asked_for_with_its_parts()
    {
        List<DialogElement> parts = [GUIController.AddTextLabel("Sell the barn?"), GUIController.AddButtonConfirm(null, callOnClose: true)];
        GUIController.ShowDialog("Barn", parts, null);
        (List<DialogElement> Parts, string Title)? asked = null;
        GUIController.CallDialog += (elements, title, _) => asked = (elements, title);
        GUIController.ShowDialog("Barn", parts, null);
        Assert.Equal((parts, "Barn"), asked);
    }

    [Fact]
    public void Bars_know_how_far_they_are()
    {
        new SceneObject("clock").Add<Clocks>();
        var storage = Assert.IsType<StorageProgressbar>(GUIController.AddStorageProgressbar(10, 15, null));
        Assert.Equal((10, 15, 5), (storage.Current, storage.Max, storage.Addition));
        var timer = Assert.IsType<TimerProgressbar>(GUIController.AddTimerProgressbar(Clocks.time + 30, 100, null, null, null));
        Assert.Equal((70, 100), (timer.Current, timer.Max));
    }
}
