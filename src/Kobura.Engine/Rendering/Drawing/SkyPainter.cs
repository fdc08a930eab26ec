using System.Numerics;
using Raylib_cs;

namespace Kobura.Engine;

/// <summary>Paints the sky wherever nothing else was drawn.</summary>
internal sealed unsafe class SkyPainter : IDisposable
{
    private readonly GlslProgram _program = new(SkyShader.Vertex, SkyShader.Fragment);
    private readonly uint _array = Rlgl.LoadVertexArray();

    public void Draw(in ViewPoint view, Atmosphere atmosphere)
    {
        Matrix4x4.Invert(view.View, out var place);
        Matrix4x4.Invert(view.Projection, out var back);
        _program.Use();
        _program.Set("right", Vector3.TransformNormal(Vector3.UnitX * back.M11, place));
        _program.Set("up", Vector3.TransformNormal(Vector3.UnitY * back.M22, place));
        _program.Set("forward", Vector3.TransformNormal(Vector3.UnitZ, place));
        _program.Set("top", atmosphere.SkyTop);
        _program.Set("horizon", atmosphere.SkyHorizon);
        _program.Set("ground", atmosphere.Ground);
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.EnableBackfaceCulling();
    }

    public void Dispose()
    {
        _program.Dispose();
        Rlgl.UnloadVertexArray(_array);
    }
}
