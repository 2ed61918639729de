/*
 * Tells the base view whether its yard is idle or working. The events it hooks up are static, so a
 * start or readiness in any yard calls OnChange here, not just one in its own.
 */
namespace Tervik.Town.Animals;

/// <summary>Shows whether anything goes on in a yard.</summary>
public sealed class YardViewController : WorkView<EntityYard>
{
    protected override bool IsIdle(EntityYard owner) => owner.IsIdle();

    protected override bool IsWorking(EntityYard owner) => owner.IsWorking();

    protected override void Listen(EntityYard owner)
    {
        if (owner.BubbleNode is { } node)
            AddBubble(node);
        EntityYard.OnStart += OnChange;
        EntityYard.OnReady += OnChange;
        Check();
    }

    protected override void Ignore(EntityYard owner)
    {
        EntityYard.OnStart -= OnChange;
        EntityYard.OnReady -= OnChange;
    }
}
