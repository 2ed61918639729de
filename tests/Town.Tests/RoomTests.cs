/*
 * Checks that the top folders of a project, its rooms, do not depend on each other in a circle.
 * Uses compiles the sources in memory and yields a triple for each name that leads from one room
 * to another; Reach follows these triples to all rooms that can be got to. The test then reports
 * each use whose target leads back to where it came from.
 */
using System.Runtime.CompilerServices;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Tervik.Town.Tests;

/// <summary>Every room of the lower projects can be read without those that build on it.</summary>
public class RoomTests
{
    [Theory]
    [InlineData("Engine")]
    [InlineData("SDK")]
    [InlineData("World")]
    [InlineData("Town")]
    public void Rooms_do_not_use_each_other_in_a_circle(string project)
    {
        var uses = Uses(project).ToLookup(use => use.From);
        var reached = uses.ToDictionary(room => room.Key, room => Reach(room.Key, uses));
        // A use is part of a circle if its target reaches its origin. With A using B, B using C
        // and C using A, all three pairs are reported; a further D that only uses A is not. The
        // pairs with the fewest uses come first.
        var circles = from room in uses
                      from use in room
                      where reached.TryGetValue(use.To, out var back) && back.Contains(use.From)
                      group use.What by $"{use.From} uses {use.To}" into pair
                      orderby pair.Count()
                      select $"{pair.Key}: {string.Join(", ", pair.Distinct().Take(12))}";
        Assert.True(!circles.Any(), $"Untangle these:\n{string.Join('\n', circles)}");
    }

    /// <summary>
    /// Walks the uses with a stack. Add returns false for a room already found, so a circle does
    /// not keep the loop going. The starting room is in the result only if some way leads back to
    /// it.
    /// </summary>
    static HashSet<string> Reach(string room, ILookup<string, (string From, string To, string What)> uses)
    {
        var found = new HashSet<string>();
        var open = new Stack<string>([room]);
        while (open.TryPop(out var next))
            foreach (var use in uses[next].Where(use => found.Add(use.To)))
                open.Push(use.To);
        return found;
    }

    /// <summary>Whatever a room names that stands in another one of the same project.</summary>
    static IEnumerable<(string From, string To, string What)> Uses(string project)
    {
        var folder = Path.Combine(Sources(), project);
        // Files from obj share one key, so only the newest list of global usings stays, while the
        // others are told apart by their paths.
        var trees = Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories)
            .Where(path => Room(path) != "bin" && (Room(path) != "obj" || path.EndsWith(".GlobalUsings.g.cs")))
            // The last build knows all rooms.
            .OrderByDescending(File.GetLastWriteTimeUtc).DistinctBy(path => Room(path) == "obj" ? "" : path)
            .Select(path => CSharpSyntaxTree.ParseText(File.ReadAllText(path), path: path)).ToArray();
        // The built library of the project itself is left out, so that its types are found in the
        // source trees, whose paths tell the room.
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Where(path => Path.GetFileNameWithoutExtension(path) != $"Tervik.{project}")
            .Select(path => MetadataReference.CreateFromFile(path));
        var code = CSharpCompilation.Create($"Tervik.{project}", trees, libraries, new(OutputKind.DynamicallyLinkedLibrary, allowUnsafe: true));
        return trees.AsParallel().SelectMany(tree => From(tree).Distinct().ToArray()).ToArray();

        // Gives the first folder below the project: Quests/Parts/A.cs is in Quests. A file
        // directly in the project has no room and gives an empty name, which From leaves out.
        string Room(string path) => Path.GetRelativePath(folder, path).Split(Path.DirectorySeparatorChar) is [var room, _, ..] ? room : "";

        IEnumerable<(string, string, string)> From(SyntaxTree tree)
        {
            var (here, meaning) = (Room(tree.FilePath), code.GetSemanticModel(tree));
            // A method, field or constructor counts for the type that contains it. A partial type
            // is declared in several places, and each of them in another room gives a use.
            return from name in tree.GetRoot().DescendantNodes().OfType<SimpleNameSyntax>()
                   let symbol = meaning.GetSymbolInfo(name).Symbol
                   let type = symbol as INamedTypeSymbol ?? symbol?.ContainingType
                   from declared in type?.DeclaringSyntaxReferences ?? []
                   let there = Room(declared.SyntaxTree.FilePath)
                   where here != "" && there != "" && there != here
                   select (here, there, $"{Path.GetFileNameWithoutExtension(tree.FilePath)} → {type!.Name}");
        }
    }

    /// <summary>
    /// The compiler fills in the path of this source file, so the folder is found from there and
    /// not from where the tests run.
    /// </summary>
    static string Sources([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "../../src");
}
