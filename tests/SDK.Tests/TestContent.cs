using System.Text;

namespace Tervik.SDK.Tests;

/// <summary>Begins a run with content that a test writes.</summary>
static class TestContent
{
    public static void Open(params (string Path, string Json)[] files) =>
        Assets.Open(new ContentFiles(files.Select(file => (file.Path + ".json", Encoding.UTF8.GetBytes(file.Json)))));
}
