using System.Numerics;
using Raylib_cs;

namespace Kobura.Engine;

/// <summary>Draws surfaces with their materials. Equal things that follow each other are drawn at once.</summary>
internal sealed unsafe class SurfacePainter(DeviceStore store) : IDisposable
{
    private readonly Dictionary<SurfaceTraits, GlslProgram> _programs = [];
    private readonly HashSet<GlslProgram> _ready = [];
    private readonly InstanceBuffer _places = new();
    private readonly Vector4[] _bones = new Vector4[SurfaceShader.MostBones * 3];
    private ViewPoint _view;
    private Atmosphere _atmosphere = null!;
    private float _time;

    public void Begin(in ViewPoint view, Atmosphere atmosphere, float time)
    {
        (_view, _atmosphere, _time) = (view, atmosphere, time);
        _ready.Clear();
    }

    public void Draw(ReadOnlySpan<DrawItem> items)
    {
        _places.Clear();
        foreach (ref readonly var item in items)
        {
            _places.Add(item.World);
        }

        _places.Upload();
        GlslProgram? program = null;
        Material? material = null;
        Skeleton? skeleton = null;
        for (int i = 0; i < items.Length;)
        {
            ref readonly var item = ref items[i];
            int end = i + 1;
            while (item.Skeleton is null && end < items.Length && items[end].Piece == item.Piece && items[end].Material == item.Material)
            {
                end++;
            }

            var needed = Program(TraitsOf(item));
            if (needed != program)
            {
                (program, material, skeleton) = (needed, null, null);
                program.Use();
                SetScene(program);
            }

            if (item.Material != material)
            {
                material = item.Material;
                SetMaterial(program, material);
            }

            Rlgl.EnableVertexArray(item.Piece.Array);
            if (item.Skeleton is null)
            {
                _places.Bind(i);
                Rlgl.DrawVertexArrayElementsInstanced(item.Piece.First, item.Piece.Count, null, end - i);
            }
            else
            {
                if (item.Skeleton != skeleton)
                {
                    skeleton = item.Skeleton;
                    SetBones(program, skeleton);
                }

                Rlgl.DrawVertexArrayElements(item.Piece.First, item.Piece.Count, null);
            }

            i = end;
        }
    }

    public void Dispose()
    {
        foreach (var program in _programs.Values)
        {
            program.Dispose();
        }

        _places.Dispose();
    }

    private static SurfaceTraits TraitsOf(in DrawItem item) =>
        (item.Skeleton is null ? 0 : SurfaceTraits.Skinned)
        | (item.Material.Texture is null ? 0 : SurfaceTraits.Textured)
        | (item.Material.Shading == Shading.Unlit ? SurfaceTraits.Unlit : 0);

    private GlslProgram Program(SurfaceTraits traits)
    {
        if (!_programs.TryGetValue(traits, out var program))
        {
            string head = SurfaceShader.Version + string.Concat(Enum.GetValues<SurfaceTraits>()
                .Where(t => traits.HasFlag(t)).Select(static t => $"#define {t.ToString().ToUpperInvariant()}\n"));
            _programs[traits] = program = new GlslProgram(head + SurfaceShader.Vertex, head + SurfaceShader.Fragment);
        }

        return program;
    }

    private void SetScene(GlslProgram program)
    {
        if (!_ready.Add(program))
        {
            return;
        }

        program.Set("viewProjection", _view.Both);
        program.Set("eye", _view.Eye);
        program.Set("toSun", -Vector3.Normalize(_atmosphere.SunDirection));
        program.Set("sunColor", _atmosphere.SunColor);
        program.Set("shadeColor", _atmosphere.Shadow);
        program.Set("fogColor", _atmosphere.Fog);
        program.Set("fogRange", new Vector2(_atmosphere.FogStart, 1f / MathF.Max(0.01f, _atmosphere.FogEnd - _atmosphere.FogStart)));
        program.Set("time", _time);
        program.Set("side", _view.IsFlipped ? -1f : 1f);
        program.Set("picture", 0);
    }

    private void SetMaterial(GlslProgram program, Material material)
    {
        program.Set("tint", material.Tint.ToVector());
        program.Set("glow", material.Emission.ToVector().AsVector3() * _atmosphere.Night);
        program.Set("gloss", material.Gloss);
        if (material.Texture is { } texture)
        {
            program.Set("cutoff", material.Cutoff);
            program.Set("textureArea", new Vector4(material.TextureScale, material.TextureOffset.X, material.TextureOffset.Y));
            Rlgl.ActiveTextureSlot(0);
            Rlgl.EnableTexture(store.Of(texture).Id);
        }

        if (material.TwoSided)
        {
            Rlgl.DisableBackfaceCulling();
        }
        else
        {
            Rlgl.EnableBackfaceCulling();
        }
    }

    private void SetBones(GlslProgram program, Skeleton skeleton)
    {
        int count = Math.Min(skeleton.Bones.Count, SurfaceShader.MostBones);
        for (int i = 0; i < count; i++)
        {
            var m = skeleton.InverseBind[i] * skeleton.Bones[i].WorldMatrix;
            _bones[i * 3] = new Vector4(m.M11, m.M21, m.M31, m.M41);
            _bones[(i * 3) + 1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
            _bones[(i * 3) + 2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
        }

        program.Set("bones", _bones.AsSpan(0, count * 3));
    }
}
