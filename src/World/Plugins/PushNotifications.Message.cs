namespace Tervik.SDK.Plugins;

partial class PushNotifications
{
    /// <summary>Something in the town that has news for the player while he is away.</summary>
    public interface ISender
    {
        Message[]? PushMessage();
    }

    /// <summary>A wish for a notice. Of those with one key, only the latest in time is shown.</summary>
    /// <param name="Critical">Whether it stands for itself, whatever its key.</param>
    public sealed record Message(string Key, long TimeLeft, string MessageTag, bool Critical, params string[] MessageTagArguments)
    {
        public Message(string key, long timeLeft, string messageTag, params string[] messageTagArguments)
            : this(key, timeLeft, messageTag, false, messageTagArguments) { }
    }

    /// <summary>A notice in the making: in how many seconds, and its text.</summary>
    sealed record TimeState(long TimeTillEvent, string Message);
}
