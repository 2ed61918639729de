using System.Text;

namespace Tervik.Engine.Online;

/// <summary>What came back for a request. Without an answer from the server the status is 0.</summary>
public sealed record HttpAnswer(int Status, byte[] Body, string Error)
{
    public bool IsOk => Error == "";
    public string Text => Encoding.UTF8.GetString(Body);
}
