// Measures every budget of the game. With nothing else running: dotnet run -c Release --project bench [-- SUBJECT ...]
// Every kind of mistake in the content: dotnet run -c Release --project bench -- mistakes 10000
if (args is ["mistakes", var count])
    return Mistakes.Try(int.Parse(count));
if (args is ["mistakes", var first, var last])
    return Mistakes.TryHere(int.Parse(first), int.Parse(last));
// Every kind of wrong value in a saved town: dotnet run -c Release --project bench -- saves 10000
if (args is ["saves", var changes])
    return Mistakes.Try(int.Parse(changes), "saves");
if (args is ["saves", var from, var to])
    return ChangedSaves.TryHere(int.Parse(from), int.Parse(to));
// Somebody who plays around at random in it: dotnet run -c Release --project bench -- toddler 100
if (args is ["toddler", var seeds])
    return Mistakes.Try(int.Parse(seeds), "toddler");
if (args is ["toddler", var firstSeed, var lastSeed])
    return Toddlers.PlayHere(int.Parse(firstSeed), int.Parse(lastSeed));
// The town in which they are put: dotnet run -c Release --project bench -- grow tests/Town.Tests/Playing/busy-town.json
if (args is ["grow", var file])
    return ChangedSaves.Grow(file);
// A game that is killed at any moment: dotnet run -c Release --project bench -- kills 200
if (args is ["kills", var kills])
    return Kills.Try(int.Parse(kills));
if (args is ["victim", var home, var player])
    return Kills.Play(home, int.Parse(player));
// Damaged answers of the profile server, and forged towns of friends: dotnet run -c Release --project bench -- answers 10000 500
if (args is ["answers", var answers, var towns])
    return Answers.Try(int.Parse(answers), int.Parse(towns));
// A new town, played to a level: dotnet run -c Release --project bench -- player [LEVEL [SEED [FOLDER]]]
if (args is ["player", ..])
    return Playing.Play(int.Parse(args.ElementAtOrDefault(1) ?? "10"), int.Parse(args.ElementAtOrDefault(2) ?? "1"), args.ElementAtOrDefault(3));

(string Name, Action<Table> Measure)[] subjects =
[
    ("start", Starting.Measure),
    ("frames", Frames.Measure),
    ("town", Towns.Measure),
    ("visitors", Visitors.Measure),
    ("garbage", Garbage.Measure),
    ("windows", Windows.Measure),
    ("entities", Entities.Measure),
    ("placing", Placing.Measure),
    ("digging", Digging.Measure),
    ("formulas", Formulas.Measure),
    ("definitions", Definitions.Measure),
    ("inventories", Inventories.Measure),
    ("progress", Progress.Measure),
    ("calls", WaitingCalls.Measure),
    ("motion", Motion.Measure),
    ("saving", Saving.Measure),
    ("online", Online.Measure),
    ("interface", Interface.Measure),
    ("bubbles", BubblesAndRows.Measure),
    ("gains", Gains.Measure),
    ("pictures", Pictures.Measure),
];
var table = new Table();
foreach (var (name, measure) in subjects)
    if (args.Length == 0 || args.Contains(name))
        measure(table);
return table.AllWithin ? 0 : 1;
