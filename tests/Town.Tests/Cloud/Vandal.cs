using System.Net;
using System.Text;

namespace Tervik.Town.Tests.Cloud;

/// <summary>Damages what comes over the network, in the same way for the same seed.</summary>
public sealed class Vandal(int seed)
{
    const string Owner = "anna";

    static readonly string[] oddities = ["null", "-1", "1e300", "99999999999999999999", "\"\"", "[]", "{}", "[[]]", "true", "{\"eId\":0}", "\"\\u0000\""];

    readonly Random random = new(seed);

    /// <summary>Fetches a town whose answer was damaged on its way: it has to be the whole town or none. Null when it is.</summary>
    public static string? TryAnswer(Dictionary<string, string> town, int seed)
    {
        var answer = new Vandal(seed).Damage(ServerDataTransfer.PackProfile(town, Owner));
        Answer(answer);
        var fetching = ServerDataTransfer.ProfileGet(Owner, allowFail: true);
        while (!fetching.IsCompleted)
            HeadlessRun.Frames(1, 0.001f);
        return fetching.Exception?.ToString()
            ?? (fetching.GetAwaiter().GetResult() is not { } got || got.Count == 0 && answer is [(byte)'-'] || got.OrderBy(part => part.Key).SequenceEqual(town.OrderBy(part => part.Key))
                ? null : $"seed {seed} let a part of the town through");
    }

    /// <summary>Visits a town that its owner has forged. The way home has to stay open. Null when it does.</summary>
    public static string? TryTown(HeadlessRun run, Dictionary<string, string> town, int seed)
    {
        Answer(ServerDataTransfer.PackProfile(new Vandal(seed).Forge(town), Owner));
        Players.LoadFriend(Owner, "Anna");
        PlayUntil(() => !Player.Active.IsCurrent() && Player.Active.LoadingPhase >= Player.LoadPhase.Success);
        run.Play(3);
        Players.ReturnHome(check: true);
        run.Play(3);
        return PlayUntil(() => Player.Active is { Loaded: true } home && home.IsCurrent() && Players.ActiveOrLoading == home)
            ? null
            : $"seed {seed} holds the player fast";

        // Towns are unpacked on another thread, which doesn't run with the game's time.
        bool PlayUntil(Func<bool> isSo)
        {
            for (var i = 0; i < 300 && !isSo(); i++)
            {
                run.Play(0.1);
                Thread.Sleep(1);
            }
            return isSo();
        }
    }

    static void Answer(byte[] bytes) => Http.Carry = (_, _) => Task.FromResult(new HttpResponseMessage(HttpStatusCode.OK) { Content = new ByteArrayContent(bytes) });

    byte[] Damage(byte[] answer)
    {
        for (var times = random.Next(1, 4); times > 0 && answer.Length > 0; times--)
        {
            var (at, length) = (random.Next(answer.Length), random.Next(1, 40));
            var end = Math.Min(at + length, answer.Length);
            answer = random.Next(6) switch
            {
                0 => answer[..at],
                1 => [.. answer[..at], .. answer[end..]],
                2 => [.. answer[..end], .. answer[at..]],
                3 => [.. answer[..at], .. Noise(length), .. answer[end..]],
                4 => answer[at..],
                _ => [.. answer[..at], (byte)(answer[at] ^ 1 << random.Next(8)), .. answer[(at + 1)..]],
            };
        }
        return answer;
    }

    /// <summary>Puts odd values in the place of numbers.</summary>
    Dictionary<string, string> Forge(Dictionary<string, string> town)
    {
        var forged = new Dictionary<string, string>(town);
        for (var times = random.Next(1, 30); times > 0; times--)
        {
            var key = forged.Keys.ElementAt(random.Next(forged.Count));
            var text = new StringBuilder(forged[key]);
            var at = random.Next(text.Length);
            while (at < text.Length && !char.IsDigit(text[at]))
                at++;
            var end = at;
            while (end < text.Length && char.IsDigit(text[end]))
                end++;
            var put = random.Next(2) == 0 ? $"{random.Next(-5, 70000)}" : oddities[random.Next(oddities.Length)];
            forged[key] = text.Remove(at, end - at).Insert(at, put).ToString();
        }
        return forged;
    }

    byte[] Noise(int length)
    {
        var noise = new byte[length];
        random.NextBytes(noise);
        return noise;
    }
}
