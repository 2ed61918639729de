/*
 * Passes the bakery's queue to Employ before the window opens.
 */
namespace Tervik.Town.Workshops;

sealed class BusyWorkshop() : EntityShowcase("bakery")
{
    protected override void Prepare(ComponentJobQueueData? jobs) => Employ(jobs!, 2);
}
