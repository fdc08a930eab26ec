/*
 * Fills the picture with a sky, from a box picture if the atmosphere has one, or else computed
 * with clouds and, at night, stars. Draw picks one of three variants of the sky program, each
 * compiled when first needed and kept until Dispose. The directions of the view are derived from
 * the matrices, so no mesh is needed.
 */
using System.Numerics;
using Raylib_cs;

namespace Kobura.Engine;

internal sealed unsafe class SkyPainter(DeviceStore store) : IDisposable
{
    private readonly Dictionary<string, GlslProgram> _programs = [];
    private readonly uint _array = Rlgl.LoadVertexArray();
    private Texture? _clouds;

    public void Draw(in ViewPoint view, Atmosphere atmosphere, float time)
    {
        Matrix4x4.Invert(view.View, out var place);
        Matrix4x4.Invert(view.Projection, out var back);
        // A box picture takes precedence over the night.
        var program = Program(atmosphere.SkyBox is not null ? "BOX" : atmosphere.Night > 0f ? "STARS" : "DAY");
        program.Use();
        // M11 of the inverse is half the width of the view at distance 1. TransformNormal leaves
        // out the viewer's position, so the sky doesn't shift when the viewer moves.
        program.Set("right", Vector3.TransformNormal(Vector3.UnitX * back.M11, place));
        program.Set("up", Vector3.TransformNormal(Vector3.UnitY * back.M22, place));
        // M31 and M32 are the offset of an off-centre projection; both are 0 in a symmetric one.
        program.Set("forward", Vector3.TransformNormal(new Vector3(-view.Projection.M31 * back.M11, -view.Projection.M32 * back.M22, 1f), place));
        program.Set("top", atmosphere.SkyTop);
        program.Set("horizon", atmosphere.SkyHorizon);
        program.Set("ground", atmosphere.GroundColor);
        program.Set("toSun", -Vector3.Normalize(atmosphere.SunDirection));
        program.Set("sunColor", atmosphere.SunColor);
        program.Set("cover", atmosphere.CloudShare);
        program.Set("night", atmosphere.Night);
        program.Set("time", time);
        // Each variant has only one of the two samplers, so both can use slot 0.
        program.Set("box", 0);
        program.Set("clouds", 0);
        _clouds ??= new Texture(CloudPicture.Paint(), "clouds") { Repeats = true, OnlyShown = true };
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(store.Of(atmosphere.SkyBox ?? _clouds).Id);
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableVertexArray(_array);
        // One triangle without vertex data; the shader makes its corners. OpenGL's core profile
        // still demands a vertex array in use.
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.EnableBackfaceCulling();
    }

    public void Dispose()
    {
        foreach (var program in _programs.Values)
        {
            program.Dispose();
        }

        Rlgl.UnloadVertexArray(_array);
    }

    private GlslProgram Program(string kind)
    {
        if (!_programs.TryGetValue(kind, out var program))
        {
            // The version must be the first line of a shader, so it is added here before the
            // define.
            _programs[kind] = program = new GlslProgram(SkyShader.Vertex, $"#version 330\n#define {kind}\n{SkyShader.Fragment}");
        }

        return program;
    }
}
