using System.Text;
using Raylib_cs;

namespace Tervik.Engine.Painting;

/// <summary>A program on the graphics card and its named values.</summary>
sealed unsafe class Shader : IDisposable
{
    const string Include = "#include";

    readonly Dictionary<string, int> places = [];
    readonly uint id;

    /// <summary>Builds a program from the embedded files of these names.</summary>
    public Shader(string vertex, string fragment)
    {
        fixed (byte* vertexCode = Read(vertex), fragmentCode = Read(fragment))
            id = Rlgl.LoadShaderCode((sbyte*)vertexCode, (sbyte*)fragmentCode);
        if (id == 0 || id == Rlgl.GetShaderIdDefault())
            throw new WindowException($"The graphics driver can't run the game's shaders ({vertex}, {fragment}). It needs OpenGL 3.3.");
    }

    public void Use() => Rlgl.EnableShader(id);

    public void Set(string name, float value) => Rlgl.SetUniform(Find(name), &value, (int)ShaderUniformDataType.Float, 1);
    public void Set(string name, Vector3 value) => Rlgl.SetUniform(Find(name), &value, (int)ShaderUniformDataType.Vec3, 1);
    public void Set(string name, Vector4 value) => Rlgl.SetUniform(Find(name), &value, (int)ShaderUniformDataType.Vec4, 1);
    public void Set(string name, Geometry.Color value) => Set(name, new Vector3(value.R, value.G, value.B));

    /// <summary>A matrix that the program multiplies from the left.</summary>
    public void Set(string name, Matrix4x4 value) => Rlgl.SetUniformMatrix(Find(name), Matrix4x4.Transpose(value));

    /// <summary>Binds a texture to one of the card's slots.</summary>
    public void Set(string name, int slot, uint texture)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Rlgl.SetUniform(Find(name), &slot, (int)ShaderUniformDataType.Int, 1);
    }

    public void Dispose() => Rlgl.UnloadShaderProgram(id);

    int Find(string name)
    {
        if (places.TryGetValue(name, out var place))
            return place;
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0'))
            return places[name] = Rlgl.GetLocationUniform(id, (sbyte*)text);
    }

    /// <summary>The text of an embedded file with those that it includes, and a zero at its end.</summary>
    static byte[] Read(string name) =>
        Encoding.ASCII.GetBytes(string.Join('\n', ReadText(name).Split('\n').Select(line => line.StartsWith(Include, StringComparison.Ordinal) ? ReadText(line.Split('"')[1]) : line)) + '\0');

    static string ReadText(string name)
    {
        using var file = typeof(Shader).Assembly.GetManifestResourceStream(name) ?? throw new FileNotFoundException(name);
        return new StreamReader(file).ReadToEnd();
    }
}
