namespace Tervik.Engine.Content;

/// <summary>A value that wants to know where a designer wrote it, and that can judge what was written.</summary>
public interface IChecked
{
    /// <summary>File and line.</summary>
    string Place { set { } }

    /// <summary>What has to be mended. Asked by the check of all content, when everything is loaded.</summary>
    IEnumerable<string> FindMistakes();
}
