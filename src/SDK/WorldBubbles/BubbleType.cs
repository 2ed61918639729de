/*
 * Keys the template dictionary of Bubbles by number, where GetPrefab looks a kind up and gives
 * null if the template found is not of the class asked for.
 */
namespace Tervik.SDK.WorldBubbles;

/// <summary>The kinds of bubbles for which there is a template.</summary>
public class BubbleType : CustomEnum<int>
{
    public static readonly BubbleType Icon = new(0);
    public static readonly BubbleType Button = new(1);
    public static readonly BubbleType Zzz = new(2);
    public static readonly BubbleType Smile = new(3);
    public static readonly BubbleType Drop = new(4);
    public static readonly BubbleType Clock = new(5);
    public static readonly BubbleType Animal = new(6);

    public BubbleType() { }

    public BubbleType(int value) : base(value) { }
}
