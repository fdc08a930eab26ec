/*
 * Compiles a vertex and a fragment shader into one program and passes values to it. The Set
 * overloads find a name's location through a cache and hand a pointer or matrix to Rlgl. Call Use
 * first, because OpenGL writes the values into the program that is bound.
 */
using System.Numerics;
using Raylib_cs;

namespace Kobura.Engine;

/// <summary>Values are set by name while the program is in use; unknown names are ignored.</summary>
internal sealed unsafe class GlslProgram : IDisposable
{
    private readonly Shader _shader;
    private readonly Dictionary<string, int> _locations = [];

    public GlslProgram(string vertex, string fragment)
    {
        using var lasting = NativeHeap.Lasting();
        _shader = Raylib.LoadShaderFromMemory(vertex, fragment);
        // Raylib doesn't throw when compiling or linking fails but falls back to its default
        // shader, so that number reveals the failure.
        if (_shader.Id == Rlgl.GetShaderIdDefault())
        {
            throw new InvalidOperationException("The graphics card refused a drawing program");
        }
    }

    public void Use() => Rlgl.EnableShader(_shader.Id);

    /// <summary>-1 if the program doesn't use the value.</summary>
    public int LocationOf(string name)
    {
        if (!_locations.TryGetValue(name, out int place))
        {
            // A result of -1 is stored too, so an unknown name costs one driver lookup, not one
            // per frame.
            _locations[name] = place = Raylib.GetShaderLocation(_shader, name);
        }

        return place;
    }

    public void Set(string name, float value) => Set(LocationOf(name), &value, ShaderUniformDataType.Float);

    public void Set(string name, int value) => Set(LocationOf(name), &value, ShaderUniformDataType.Int);

    public void Set(string name, Vector2 value) => Set(LocationOf(name), &value, ShaderUniformDataType.Vec2);

    public void Set(string name, Vector3 value) => Set(LocationOf(name), &value, ShaderUniformDataType.Vec3);

    public void Set(string name, Vector4 value) => Set(LocationOf(name), &value, ShaderUniformDataType.Vec4);

    /// <summary>
    /// Alpha is dropped: the shader must declare a vec3.
    /// </summary>
    public void Set(string name, Color value) => Set(name, value.ToVector().AsVector3());

    /// <summary>The program multiplies as <c>vector * matrix</c>, so nothing is transposed.</summary>
    public void Set(string name, in Matrix4x4 value)
    {
        int place = LocationOf(name);
        if (place >= 0)
        {
            Rlgl.SetUniformMatrix(place, value);
        }
    }

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        // Pinned, so that the garbage collector can't move the values while the driver reads them.
        fixed (Vector4* data = values)
        {
            Set(LocationOf(name), data, ShaderUniformDataType.Vec4, values.Length);
        }
    }

    public void Dispose() => Raylib.UnloadShader(_shader);

    private static void Set(int place, void* value, ShaderUniformDataType type, int count = 1)
    {
        if (place >= 0)
        {
            Rlgl.SetUniform(place, value, (int)type, count);
        }
    }
}
