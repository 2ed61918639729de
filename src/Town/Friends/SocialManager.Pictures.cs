namespace Tervik.Town.Friends;

partial class SocialManager
{
    /// <summary>A picture for a badge has no more pixels on a side.</summary>
    const int LargestPicture = 2048;

    readonly Queue<(SocialData Friend, Action<Sprite> OnLoaded)> wantedPictures = [];

    /// <summary>Of the neighbour who came with the game.</summary>
    [Designer] Sprite? botPicture;

    /// <summary>Whether the corners of pictures are rounded, and by how many pixels.</summary>
    [Designer] bool applyMask;
    [Designer] float maskRadius = 24;

    Routine? loadingPictures;

    static string PictureFolder => Path.Combine(DataFolder.Path, "FriendPictures");

    /// <summary>Calls back with a friend's picture when it is there, and not at all when he has none.</summary>
    public void LoadIcon(SocialData friend, Action<Sprite> onLoaded)
    {
        wantedPictures.Enqueue((friend, onLoaded));
        if (loadingPictures is not { IsRunning: true })
            loadingPictures = Delay.Coroutine(LoadPictures());
    }

    /// <summary>One after the other, all work in the background.</summary>
    IEnumerator LoadPictures()
    {
        while (wantedPictures.TryDequeue(out var wanted))
        {
            var (friend, onLoaded) = wanted;
            if (IsBot(friend.Id))
                friend.Photo = botPicture;
            if (friend.Photo == null)
            {
                var finding = FindPicture(friend);
                yield return finding;
                if (finding.IsFaulted)
                    Log.Warning($"Error loading image: {finding.Exception.InnerException!.Message}");
                else if (finding.Result is { } picture)
                    friend.Photo = Sprite.Whole(picture);
            }
            if (friend.Photo != null)
                Guard.Call(friend.Photo, onLoaded);
        }
    }

    /// <summary>The picture on this device, else that of the network, which is kept for the next time.</summary>
    async Task<Texture?> FindPicture(SocialData friend)
    {
        var file = friend.PhotoPath;
        var picture = await Task.Run(() => ReadKept(file));
        if (picture == null && network != null && await network.GetPicture(friend.Id) is { } found)
        {
            picture = await Task.Run(() => PictureFile.Read(found, LargestPicture));
            if (picture != null)
                await Files.WriteWhole(file, await Task.Run(() => PictureFile.WritePng(picture)));
        }
        if (picture != null && applyMask)
            await Task.Run(() => ApplyMask(picture, maskRadius));
        return picture;
    }

    /// <summary>A damaged file makes room for a new one.</summary>
    static Texture? ReadKept(string file)
    {
        if (!File.Exists(file))
            return null;
        var picture = PictureFile.Read(File.ReadAllBytes(file), LargestPicture);
        if (picture == null)
            File.Delete(file);
        return picture;
    }

    /// <summary>Lets what lies beyond rounded corners fade out.</summary>
    internal static void ApplyMask(Texture picture, float radius)
    {
        var half = picture.Size / 2;
        for (var y = 0; y < picture.Height; y++)
            for (var x = 0; x < picture.Width; x++)
            {
                var outside = Vector2.Max(Vector2.Abs(new Vector2(x + 0.5f, y + 0.5f) - half) - half + Vector2.One + new Vector2(radius), Vector2.Zero).Length() / radius;
                if (outside <= 0)
                    continue;
                ref var alpha = ref picture.Pixels[(y * picture.Width + x) * 4 + 3];
                alpha = (byte)Math.Clamp(alpha * radius * (1 - MathF.Min(outside, 1)), 0, 255);
            }
        picture.MarkChanged();
    }
}
