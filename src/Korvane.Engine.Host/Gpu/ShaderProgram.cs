/*
 * Compiles a vertex and a fragment shader together and sets their uniforms by name. Each Set finds
 * the location through Place, which asks the driver once for a name and then answers from a
 * dictionary. Use has to come before Set, since OpenGL writes to the program that is in use.
 */
namespace Korvane.Engine.Host;

using System.Numerics;
using System.Text;
using Raylib_cs;

/// <summary>A compiled pair of shaders. Values are set while it is in use.</summary>
internal sealed unsafe class ShaderProgram
{
    private const string Version = "#version 330\n";
    private readonly uint _id;
    private readonly Dictionary<string, int> _places = [];

    public ShaderProgram(string name, string vertex, string fragment, string options = "")
    {
        // GLSL wants its version line before all other code, so the options come after it.
        fixed (byte* v = Text(Version + options + vertex), f = Text(Version + options + fragment))
            _id = Rlgl.LoadShaderCode((sbyte*)v, (sbyte*)f);
        // Rlgl falls back to its default shader when one doesn't compile, so that id means failure
        // too.
        if (_id == 0 || _id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"The graphics driver doesn't accept the shader '{name}'.");
    }

    public void Use() => Rlgl.EnableShader(_id);

    public void Set(string name, float value) => Rlgl.SetUniform(Place(name), &value, (int)ShaderUniformDataType.Float, 1);
    public void Set(string name, int value) => Rlgl.SetUniform(Place(name), &value, (int)ShaderUniformDataType.Int, 1);
    public void Set(string name, Vector2 value) => Rlgl.SetUniform(Place(name), &value, (int)ShaderUniformDataType.Vec2, 1);
    public void Set(string name, Vector3 value) => Rlgl.SetUniform(Place(name), &value, (int)ShaderUniformDataType.Vec3, 1);
    public void Set(string name, Vector4 value) => Rlgl.SetUniform(Place(name), &value, (int)ShaderUniformDataType.Vec4, 1);

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values)
            Rlgl.SetUniform(Place(name), first, (int)ShaderUniformDataType.Vec4, values.Length);
    }

    public void Set(string name, Color value) => Set(name, new Vector4(value.R, value.G, value.B, value.A));
    /// <summary>
    /// Raylib lays matrices out the other way round than System.Numerics.
    /// </summary>
    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(Place(name), Matrix4x4.Transpose(value));

    public void Set(string name, int slot, uint texture)
    {
        // The sampler gets the number of the slot, not of the texture. Slot 0 is made active again
        // so that later bindings land there.
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Rlgl.ActiveTextureSlot(0);
        Set(name, slot);
    }

    private int Place(string name)
    {
        if (_places.TryGetValue(name, out var place))
            return place;
        fixed (byte* text = Text(name))
            place = Rlgl.GetLocationUniform(_id, (sbyte*)text);
        // A name that the shader lacks gives -1, which is kept too; OpenGL ignores values set
        // there.
        _places.Add(name, place);
        return place;
    }

    private static byte[] Text(string text) => Encoding.UTF8.GetBytes(text + '\0');
}
