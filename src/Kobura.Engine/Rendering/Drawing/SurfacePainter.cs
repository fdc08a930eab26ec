using System.Diagnostics;
using System.Numerics;
using Raylib_cs;

namespace Kobura.Engine;

/// <summary>Draws surfaces with their materials. Equal things that follow each other are drawn together.</summary>
internal sealed unsafe class SurfacePainter(DeviceStore store) : IDisposable
{
    public const float RoughSkinningMetres = 7f;

    /// <summary>Finer textures are used where a metre fills more than this share of the picture's height.</summary>
    private const float FineTextureViewShare = 0.3f;

    /// <summary>Without flushes, software drawing would wait for the whole picture and leave processors idle.</summary>
    private const int CornersPerFlush = 120_000;

    private const SurfaceTraits LightTraits = SurfaceTraits.Shadowed | SurfaceTraits.Soft | SurfaceTraits.Lamps;

    /// <summary>Can be left out until the complete program is compiled, the least noticeable first.</summary>
    private static readonly SurfaceTraits[] SpareTraits = [SurfaceTraits.Rough, SurfaceTraits.Soft, SurfaceTraits.Glossy, SurfaceTraits.Lamps];

    private readonly Dictionary<SurfaceTraits, GlslProgram> _programs = [];

    private readonly HashSet<GlslProgram> _preparedPrograms = [];

    private readonly HashSet<(SurfaceTraits, SurfaceKind)> _compiled = [];
    private readonly InstanceBuffer _instances = new();

    private readonly Dictionary<Skeleton, int> _firstBoneRows = [];
    private Vector4[] _boneRows = new Vector4[SurfaceShader.MostBones * 3 * 16];
    private SceneLight? _light;
    private bool _canCompile;
    private bool _isPatient;
    private bool _isRepeated;

    private float _fineTextureMetres;
    private float _opacity = 1f;
    private Matrix4x4 _viewProjection;

    public int CompiledCount => _compiled.Count;

    /// <summary>Whether something was left out since the frame began, because its program wasn't ready.</summary>
    public bool HasLeftOut { get; private set; }

    /// <summary>
    /// Graphics cards compile a program when it first draws, which takes long. So similar programs stand in for new ones where they can.
    /// </summary>
    /// <param name="isPatient">Whether the picture must be complete, even if that takes long.</param>
    /// <param name="isRepeated">Whether the caller draws again as long as something <see cref="HasLeftOut">was left out</see>.</param>
    public void BeginFrame(bool isPatient, bool isRepeated = false)
    {
        (_isPatient, _isRepeated, _canCompile, HasLeftOut) = (isPatient, isRepeated, true, false);
        _firstBoneRows.Clear();
    }

    public void Begin(in ViewPoint view, SceneLight light)
    {
        (_viewProjection, _light, _fineTextureMetres) = (view.ViewProjection, light, view.HeightShareOf(1f, 1f) / FineTextureViewShare);
        _preparedPrograms.Clear();
    }

    public void Draw(ReadOnlySpan<DrawItem> items) => Draw(items, _light!.Traits);

    /// <summary>Draws the depths first, so that the insides and backs of the things stay hidden.</summary>
    public void DrawFaded(ReadOnlySpan<DrawItem> items)
    {
        for (int i = 0, end; i < items.Length; i = end)
        {
            end = EndOfSameOpacity(items, i);
            _opacity = items[i].Opacity;
            Rlgl.EnableDepthMask();
            Rlgl.ColorMask(false, false, false, false);
            Draw(items[i..end]);
            Rlgl.ColorMask(true, true, true, true);
            Rlgl.DisableDepthMask();
            Draw(items[i..end]);
        }

        _opacity = 1f;
    }

    public void DrawClear(ReadOnlySpan<DrawItem> items)
    {
        for (int i = 0, end; i < items.Length; i = end)
        {
            end = EndOfSameOpacity(items, i);
            _opacity = items[i].Opacity;
            Draw(items[i..end]);
        }

        _opacity = 1f;
    }

    private static int EndOfSameOpacity(ReadOnlySpan<DrawItem> items, int first)
    {
        int end = first + 1;
        while (end < items.Length && items[end].Opacity == items[first].Opacity)
        {
            end++;
        }

        return end;
    }

    public void PrecompileFaded(ReadOnlySpan<DrawItem> things)
    {
        (bool isPatient, _isPatient) = (_isPatient, true);
        DrawFaded(things);
        _isPatient = isPatient;
    }

    /// <summary>The caller must hide front faces, so that only a rim stays visible.</summary>
    public void DrawOutlines(ReadOnlySpan<DrawItem> items) => Draw(items, SurfaceTraits.Hull);

    public void DrawDepth(in Matrix4x4 viewProjection, ReadOnlySpan<DrawItem> items)
    {
        (_viewProjection, _light) = (viewProjection, null);
        _preparedPrograms.Clear();
        Draw(items, SurfaceTraits.Depth);
    }

    /// <summary>Prepares one new program: its GLSL code is read in one frame and compiled in another.</summary>
    /// <param name="pass">Outlines, depths, or 0 for the surfaces themselves.</param>
    /// <param name="clear">True for transparent things, false for the others.</param>
    /// <returns>False if no program is missing.</returns>
    public bool CompileOne(ReadOnlySpan<DrawItem> things, SurfaceTraits pass, bool clear)
    {
        pass = pass == 0 ? _light!.Traits : pass;
        for (int i = 0; i < things.Length; i++)
        {
            var traits = TraitsOf(things[i], pass);
            if (things[i].Material.Transparent == clear && !_compiled.Contains((traits, SurfaceKind.Of(things[i].Material, pass))))
            {
                if (!_canCompile)
                {
                    return true;
                }

                if (!_programs.ContainsKey(traits))
                {
                    Program(traits);
                    _canCompile = false;
                    return true;
                }

                Rlgl.EnableScissorTest();
                Rlgl.Scissor(0, 0, 0, 0);
                (float near, _fineTextureMetres) = (_fineTextureMetres, -1f);
                Draw(things.Slice(i, 1), pass);
                _fineTextureMetres = near;
                Rlgl.DisableScissorTest();
                return true;
            }
        }

        return false;
    }

    public void Precompile(ReadOnlySpan<DrawItem> things, SurfaceTraits pass, bool clear, double seconds, bool isPhotographed)
    {
        long began = Stopwatch.GetTimestamp();
        (bool isPatient, _isPatient) = (_isPatient, true);
        var now = pass == 0 ? _light!.Traits : pass;
        ReadOnlySpan<SurfaceTraits> lights = pass != 0 ? [now]
            : isPhotographed && now.HasFlag(SurfaceTraits.Shadowed) ? [now, now ^ SurfaceTraits.Lamps, now | SurfaceTraits.Soft, (now ^ SurfaceTraits.Lamps) | SurfaceTraits.Soft]
            : [now, now ^ SurfaceTraits.Lamps];
        foreach (var light in lights)
        {
            // Things with compiled programs are drawn too, because the driver may have dropped the programs.
            for (int i = 0; i < things.Length && Stopwatch.GetElapsedTime(began).TotalSeconds < seconds; i++)
            {
                if (things[i].Material.Transparent == clear && (things[i].Skeleton is null || !light.HasFlag(SurfaceTraits.Soft) || light == now))
                {
                    Draw(things.Slice(i, 1), light);
                }
            }
        }

        _isPatient = isPatient;
    }

    public void Dispose()
    {
        foreach (var program in _programs.Values)
        {
            program.Dispose();
        }

        _instances.Dispose();
    }

    internal static SurfaceTraits TraitsOf(in DrawItem item, SurfaceTraits pass)
    {
        // Transparent parts, such as eyes and mouths, have few corners, so rough programs for them would cost more than they save.
        bool isRough = pass == SurfaceTraits.Depth || (item.Distance > RoughSkinningMetres && !item.Material.Transparent && !pass.HasFlag(SurfaceTraits.Soft));
        var traits = pass | (item.Skeleton is null ? 0 : SurfaceTraits.Skinned | (isRough ? SurfaceTraits.Rough : 0));
        if ((pass & (SurfaceTraits.Depth | SurfaceTraits.Hull)) != 0)
        {
            return traits;
        }

        // Skinned things cover few pixels. The program with lamps suits them everywhere, which saves programs.
        traits = item.Skeleton is not null ? traits | SurfaceTraits.Lamps : item.IsFarFromLamps ? traits & ~SurfaceTraits.Lamps : traits;
        traits |= item.Material.Texture is null ? 0 : SurfaceTraits.Textured | (item.Material.Cutoff > 0f ? SurfaceTraits.Cut : 0);
        traits |= item.Material is { Texture: not null, FromAbove: true } ? SurfaceTraits.Above : 0;

        // Clothes cover few pixels: one program for dull and shiny ones costs less than two.
        traits |= item.Material.Gloss > 0f || item.Material.Wetness != 0f || (item.Skeleton is not null && item.Material.Texture is null) ? SurfaceTraits.Glossy : 0;
        return item.Material.Shading switch
        {
            Shading.Unlit => (traits | SurfaceTraits.Unlit) & ~LightTraits,
            Shading.Film => (traits | SurfaceTraits.Unlit | SurfaceTraits.Film) & ~LightTraits,
            Shading.Water => traits | SurfaceTraits.Water,
            Shading.Hair when item.Skeleton is not null => traits | SurfaceTraits.Hair,
            Shading.Leaves => (traits | SurfaceTraits.Leaves) & ~(SurfaceTraits.Shadowed | SurfaceTraits.Soft),
            _ => traits,
        };
    }

    private void Draw(ReadOnlySpan<DrawItem> items, SurfaceTraits pass)
    {
        _instances.Clear();
        foreach (ref readonly var item in items)
        {
            _instances.Add(item.World);
        }

        _instances.Upload();
        bool isDepth = pass == SurfaceTraits.Depth;
        GlslProgram? program = null;
        Material? material = null;
        Skeleton? skeleton = null;
        bool isNear = false;
        int corners = 0;
        for (int i = 0; i < items.Length;)
        {
            ref readonly var item = ref items[i];
            int end = i + 1;
            while (item.Skeleton is null && end < items.Length && items[end].Piece == item.Piece
                && (isDepth || (items[end].Material.LooksLike(item.Material) && items[end].IsFarFromLamps == item.IsFarFromLamps)) && items[end].Skeleton is null)
            {
                end++;
            }

            // Things rarely fade far away, so fading things always use the program for near ones.
            var (traits, kind) = (TraitsOf(item, pass), SurfaceKind.Of(item.Material, pass));
            (traits, kind) = _opacity < 1f ? (traits & ~SurfaceTraits.Rough, kind with { IsClear = true }) : (traits, kind);
            int finished = CompiledCount;
            if (AvailableTraits(traits, kind) is not { } known)
            {
                i = end;
                continue;
            }

            using var lasting = CompiledCount > finished ? ProgramMemory() : default;
            var needed = Program(known);
            if (needed != program)
            {
                (program, material, skeleton) = (needed, null, null);
                program.Use();
                if (_preparedPrograms.Add(program))
                {
                    program.Set("viewProjection", _viewProjection);
                    _light?.SetTo(program);
                }
            }

            if (!isDepth && (material?.LooksLike(item.Material) != true || isNear != item.Distance < _fineTextureMetres))
            {
                (material, isNear) = (item.Material, item.Distance < _fineTextureMetres);
                SetMaterial(program, material, pass, isNear);
            }

            Rlgl.EnableVertexArray(item.Piece.Array);
            if (item.Skeleton is null)
            {
                _instances.Bind(i);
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

            corners += item.Piece.Count * (end - i);
            i = end;
            if (corners > CornersPerFlush)
            {
                corners = 0;
                Gl.StartPainting();
            }
        }
    }

    /// <summary>Null if the thing must wait until the picture is drawn again.</summary>
    private SurfaceTraits? AvailableTraits(SurfaceTraits traits, SurfaceKind kind)
    {
        // Shadow maps, which are drawn without a light, must be complete, because they aren't drawn again.
        if (_isRepeated && !_canCompile && _light is not null)
        {
            HasLeftOut = true;
            return null;
        }

        if (_compiled.Contains((traits, kind)))
        {
            return traits;
        }

        if (_isRepeated && _light is not null && !_programs.ContainsKey(traits))
        {
            // Read the GLSL code now. It is compiled when the picture is drawn again.
            Program(traits);
            (_canCompile, HasLeftOut) = (false, true);
            return null;
        }

        var left = traits;
        foreach (var spare in SpareTraits)
        {
            left &= ~spare;
            if (!_isPatient && !_canCompile && _compiled.Contains((left, kind)))
            {
                return left;
            }
        }

        _canCompile = false;
        _compiled.Add((traits, kind));
        return traits;
    }

    /// <summary><see cref="NativeHeap.LastingProgram"/> saves more memory but takes longer, so it is used only where a frame may take long.</summary>
    private NativeHeap.LastingScope ProgramMemory() => _isPatient && !_isRepeated ? NativeHeap.LastingProgram() : NativeHeap.Lasting();

    internal GlslProgram Program(SurfaceTraits traits)
    {
        if (!_programs.TryGetValue(traits, out var program))
        {
            string head = SurfaceShader.Version + string.Concat(traits.ToString().ToUpperInvariant().Split(", ").Select(static t => $"#define {t}\n"));
            using var lasting = ProgramMemory();
            _programs[traits] = program = new GlslProgram(head + SurfaceShader.Vertex, head + SurfaceShader.Fragment);
        }

        return program;
    }

    private void SetMaterial(GlslProgram program, Material material, SurfaceTraits pass, bool isNear)
    {
        if (_light!.IsCut)
        {
            _light.SetCuts(program, material.StaysWhole);
        }

        if (pass == SurfaceTraits.Hull)
        {
            program.Set("outline", material.Outline);
            program.Set("outlineColor", material.OutlineColor);
            return;
        }

        program.Set("tint", material.Tint.ToVector() * new Vector4(1f, 1f, 1f, _opacity));
        program.Set("glow", material.Emission.ToVector().AsVector3() * _light.Night);
        program.Set("gloss", material.Gloss);
        program.Set("wet", _light.IsDry ? 0f : material.Wetness);
        program.Set("shadeTint", material.ShadeTint);
        program.Set("clearOfShadow", _light.ToSun * material.ShadowlessMetres);
        if (material.Shading == Shading.Hair)
        {
            program.Set("sheenMiddle", material.Sheen?.Middle ?? Vector3.Zero);
            program.Set("sheenSwing", material.Sheen?.Swing ?? Vector3.Zero);
            program.Set("sheenPhase", material.Sheen?.Phase ?? Vector3.Zero);
            program.Set("sheenTurns", material.Sheen?.Turns ?? 0f);
        }

        if (material.Texture is { } texture)
        {
            program.Set("cutoff", material.Cutoff * _opacity);
            program.Set("textureArea", new Vector4(material.TextureScale, material.TextureOffset.X, material.TextureOffset.Y));
            Rlgl.ActiveTextureSlot(0);
            Rlgl.EnableTexture((isNear ? store.FinerOf(texture, _isPatient) : store.Of(texture)).Id);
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
        if (!_firstBoneRows.TryGetValue(skeleton, out int first))
        {
            _firstBoneRows[skeleton] = first = _firstBoneRows.Count * SurfaceShader.MostBones * 3;
            if (first == _boneRows.Length)
            {
                Array.Resize(ref _boneRows, _boneRows.Length * 2);
            }

            for (int i = 0; i < count; i++)
            {
                var m = skeleton.InverseBind[i] * skeleton.Bones[i].WorldMatrix;
                int row = first + (i * 3);
                _boneRows[row] = new Vector4(m.M11, m.M21, m.M31, m.M41);
                _boneRows[row + 1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
                _boneRows[row + 2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
            }
        }

        program.Set("bones", _boneRows.AsSpan(first, count * 3));
    }
}
