/*
 * Times the longest single hold of the game's thread while a profile of 1,000 entities is fetched
 * and sent. Measure starts a headless town and sets Http.Carry, so that requests are answered from
 * memory. WorstFrame then starts a transfer and steps frames until its task has completed. The
 * same loop around a mere delay gives the baseline that is subtracted from both figures.
 */
using System.Diagnostics;
using System.Net;

namespace Tervik.Bench;

/// <summary>How much of a frame it takes to send and fetch a large town, while the work itself is done elsewhere.</summary>
static class Online
{
    const int Entities = 1000, Rounds = 20;

    static readonly (string, byte[])[] address = [("server.json", """[{ "addTo": "profile-server", "defaultProfileURL": "https://towns.example" }]"""u8.ToArray())];

    public static void Measure(Table table)
    {
        using var run = new HeadlessRun();
        Assets.Open(new ContentFiles([.. Tervik.Town.Tests.Scribbler.Shipped, .. address]));
        Beginning.Start();
        run.Play(10);
        // Entity 41, for example, gets sId 41 * 7919 % 300 = 79, px 3 and pz 1.
        var town = new Dictionary<string, string>
        {
            ["lvl"] = "15",
            ["en"] = string.Join(',', Enumerable.Range(0, Entities).Select(id => $"{{ eId: {id}, sId: {id * 7919 % 300}, px: {id % 40 * 3}, pz: {id / 40}, jb: [{{ i: {id % 90}, t: {63871234567 + id * 17}, l: 600 }}] }}")),
        };
        var packed = ServerDataTransfer.PackProfile(town, "anna");
        Http.Carry = async (request, end) =>
        {
            await request.Content!.ReadAsByteArrayAsync(end);
            return new(HttpStatusCode.OK) { Content = new ByteArrayContent(packed) };
        };
        var idle = WorstFrame(() => Task.Delay(5));
        Table.Title($"The network, with a town of {Entities:N0} entities");
        table.Row("fetching it, longest hold", Math.Max(0, WorstFrame(() => ServerDataTransfer.ProfileGet("anna", allowFail: true)) - idle), 3, "ms");
        table.Row("sending it, longest hold", Math.Max(0, WorstFrame(() => ServerDataTransfer.ProfileSend(town, "anna", new() { [StoreParamName.userID] = "anna" })) - idle), 3, "ms");
    }

    /// <summary>The longest that the game's thread is busy at a time, in the median of some rounds.</summary>
    static double WorstFrame(Func<Task> call)
    {
        var rounds = new double[Rounds];
        // The second half overwrites the first: round 20 writes to index 0 again, so the first 20
        // rounds only warm up.
        for (var round = 0; round < 2 * Rounds; round++)
        {
            Task? task = null;
            // What the call does before its first await runs on this thread, so it counts as a
            // hold too.
            var worst = Time(() => task = call());
            do
                worst = Math.Max(worst, Time(() => Loop.Step(1 / 60f)));
            while (!task!.IsCompleted);
            rounds[round % Rounds] = worst;
        }
        return Table.Median(rounds);

        static double Time(Action step)
        {
            var start = Stopwatch.GetTimestamp();
            step();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }
}
