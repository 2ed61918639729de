/*
 * Prepares a showcase of "field" by employing its job queue, which mustn't be null, then adding
 * three "magic".
 */
namespace Tervik.Town.Magic;

sealed class MagicAtWork() : EntityShowcase("field")
{
    protected override void Prepare(ComponentJobQueueData? jobs)
    {
        Employ(jobs!, 1);
        PlayerItems.Current.AddItem(Some("magic", 3), null, ProcessMethod.NoCheck, DisplayType.Normal);
    }
}
