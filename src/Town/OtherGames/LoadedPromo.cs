namespace Tervik.SDK.BannerRouter;

/// <summary>A picture that leads to another game. It is kept on the device as plain pixels, which need no decoding.</summary>
public sealed class LoadedPromo
{
    /// <summary>Smaller files and pictures can't be seen well enough.</summary>
    const int SmallestFile = 30000, SmallestSide = 10;

    /// <summary>Width and height at the end of a file, two bytes each.</summary>
    const int TrailerLength = 4;

    /// <summary>Only one file is read or written at a time.</summary>
    static SemaphoreSlim fileAccess = new(1, 1);

    // Whoever held it when a run ended never comes back.
    static LoadedPromo() => Statics.OnReset(() => fileAccess = new(1, 1));

    /// <summary>Its name on the server, and here that of its file.</summary>
    public string Name { get; private set; } = "";

    /// <summary>Its weight. 0 marks one that goes with the next news.</summary>
    public byte Percent { get; set; }
    public byte Active { get; private set; }
    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>By the game clock; 0 for never in this run.</summary>
    public long LastShowTime { get; set; }

    /// <summary>The picture while it is shown.</summary>
    public Sprite? AsTexutre { get; private set; }

    public static string BasePath => Path.Combine(DataFolder.Path, "Loaded", "Marlo");
    public string FullPath => Path.Combine(BasePath, Name + ".ra2");
    public bool AsTextureLoaded => AsTexutre is { Texture: { Width: > SmallestSide, Height: > SmallestSide } };
    public bool IsLoaded => AsTextureLoaded || new FileInfo(FullPath) is { Exists: true, Length: > SmallestFile };

    /// <summary>The picture from its file; null when that is missing or damaged. Then it goes, and is fetched again.</summary>
    public async Task<Sprite?> GetTextureAsync()
    {
        if (AsTextureLoaded)
            return AsTexutre;
        await fileAccess.WaitAsync();
        try
        {
            if (IsLoaded)
                AsTexutre = await Task.Run(Read) is { } texture ? Sprite.Whole(texture) : null;
            return AsTexutre;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The picture {Name} can't be read: {error.Message}");
            return null;
        }
        finally
        {
            fileAccess.Release();
        }
    }

    /// <summary>Keeps the picture for later.</summary>
    public async Task Save(Texture? texture)
    {
        if (texture is not { Width: >= 2 and <= ushort.MaxValue, Height: >= 2 and <= ushort.MaxValue })
            return;
        await fileAccess.WaitAsync();
        try
        {
            (Width, Height) = (texture.Width, texture.Height);
            await Files.WriteWhole(FullPath, await Task.Run(() => Format(texture)));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The picture {Name} can't be kept: {error.Message}");
        }
        finally
        {
            fileAccess.Release();
        }
    }

    public void Delete()
    {
        UnTexture();
        if (File.Exists(FullPath))
            File.Delete(FullPath);
    }

    /// <summary>Lets the picture go until it is shown again.</summary>
    public void UnTexture()
    {
        if (AsTexutre == null)
            return;
        AsTexutre = null;
        GCF.Collect();
    }

    public JsonObject Serialize() => new() { ["w"] = Width, ["h"] = Height, ["filecode"] = Name, ["active"] = Active, ["percent"] = Percent };

    public void Deserialize(JsonObject data)
    {
        (Width, Height) = (data.Get("w", Width), data.Get("h", Height));
        (Name, Active, Percent) = (data.Get("filecode", ""), data.Get<byte>("active"), data.Get<byte>("percent"));
    }

    /// <summary>The pixels without their alpha, the lowest row first, then the size.</summary>
    static byte[] Format(Texture texture)
    {
        var count = texture.Width * texture.Height;
        var file = new byte[count * 3 + TrailerLength];
        for (var i = 0; i < count; i++)
            texture.Pixels.AsSpan(i * 4, 3).CopyTo(file.AsSpan(i * 3));
        BitConverter.TryWriteBytes(file.AsSpan(count * 3), (ushort)texture.Width);
        BitConverter.TryWriteBytes(file.AsSpan(count * 3 + 2), (ushort)texture.Height);
        return file;
    }

    Texture? Read()
    {
        var file = File.ReadAllBytes(FullPath);
        (Width, Height) = (BitConverter.ToUInt16(file, file.Length - 4), BitConverter.ToUInt16(file, file.Length - 2));
        if (Math.Min(Width, Height) < SmallestSide || file.Length != (long)Width * Height * 3 + TrailerLength)
        {
            Log.Warning($"The picture {Name} is damaged: {Width} by {Height} in {file.Length} bytes.");
            File.Delete(FullPath);
            return null;
        }
        var texture = new Texture(Width, Height);
        for (var i = 0; i < Width * Height; i++)
        {
            file.AsSpan(i * 3, 3).CopyTo(texture.Pixels.AsSpan(i * 4));
            texture.Pixels[i * 4 + 3] = 255;
        }
        texture.MarkChanged();
        return texture;
    }
}
