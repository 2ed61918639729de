namespace Tervik.SDK.Definitions;

/// <summary>A place in a tree that is kept as a list, parents before their children.</summary>
public abstract class TreeElement
{
    [Designer] int m_Depth;
    [Designer] string m_Name = "";

    protected TreeElement() { }

    protected TreeElement(string name, int depth) => (m_Name, m_Depth) = (name, depth);

    public string name => m_Name;

    /// <summary>0 at the top level; the root above it has -1.</summary>
    public int depth => m_Depth;
}
