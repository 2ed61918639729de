namespace Tervik.Engine.Content;

/// <summary>Looks for mistakes in the content before the game begins with it. What was found sound by the same program is trusted at the next start.</summary>
/// <param name="memory">The file that remembers it. When it is missing, damaged or out of reach, everything is checked.</param>
public sealed class ContentCheck(string memory)
{
    /// <summary>Begins with these texts and tells what designers have to mend.</summary>
    public IReadOnlyList<ContentError> Open(ContentFiles content)
    {
        Assets.Open(content);
        if (Recall() == content.Fingerprint)
            return [];
        var mistakes = Assets.LoadAll();
        if (mistakes.Count == 0)
            Remember(content.Fingerprint);
        return mistakes;
    }

    string? Recall()
    {
        try
        {
            return File.Exists(memory) ? File.ReadAllText(memory) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    void Remember(string fingerprint)
    {
        try
        {
            File.WriteAllText(memory, fingerprint);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The next start checks again.
        }
    }
}
