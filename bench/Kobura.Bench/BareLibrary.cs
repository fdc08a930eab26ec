/*
 * Replays a fixed list of draw items with direct graphics calls, as a lower bound for the
 * renderer's time. The constructor does the work that should not be timed: it collects the visible
 * items from the world, computes the bone matrices and uploads the places. Draw then only sets
 * state and issues the calls, solid items first and clear ones after. The scene is frozen at
 * construction, so later changes of places, bones or the camera do not show. A graphics context
 * must exist throughout.
 */
using System.Numerics;
using Kobura.Engine;
using Raylib_cs;

namespace Kobura.Bench;

/// <summary>
/// Draws the same triangles as the renderer, but only by calls of the graphics library. The time that the renderer takes beyond that is its own cost.
/// </summary>
internal sealed unsafe class BareLibrary : IDisposable
{
    private readonly DeviceStore _store = new(new Log());
    private readonly SurfacePainter _painter;
    /// <summary>
    /// Holds the world matrix of each item, solid ones first and then clear ones. _bones has the
    /// same order, so one index serves both.
    /// </summary>
    private readonly InstanceBuffer _places = new();
    private readonly DrawItem[] _solid;
    private readonly DrawItem[] _clear;
    private readonly Vector4[]?[] _bones;
    private readonly ViewPoint _view;
    private readonly SceneLight _light;

    public BareLibrary(World world, Camera camera, int width, int height)
    {
        _painter = new SurfacePainter(_store);
        _view = ViewPoint.Of(camera, (float)width / height, flipped: false);
        _light = new SceneLight(_view, world.Get<Atmosphere>(), 0f, null, false, null);
        var queue = new SurfaceQueue(_store);
        queue.CollectInView(world, _view, world.Get<Graphics>().Quality);
        queue.Fill(null);
        (_solid, _clear) = (queue.Solid.ToArray(), queue.Clear.ToArray());
        DrawItem[] all = [.. _solid, .. _clear];
        // Null for an item without a skeleton, which Draw uses to tell the two kinds apart.
        _bones = [.. all.Select(static i => i.Skeleton is { } s ? Rows(s) : null)];
        foreach (var item in all)
        {
            _places.Add(item.World);
        }

        _places.Upload();
    }

    /// <summary>
    /// Count is a number of indices, three for each triangle: 36 indices are 12 triangles.
    /// </summary>
    public int Triangles => (_solid.Sum(static i => i.Piece.Count) + _clear.Sum(static i => i.Piece.Count)) / 3;

    public void Draw()
    {
        Rlgl.EnableDepthTest();
        Rlgl.DisableColorBlend();
        Draw(_solid, 0);
        Rlgl.EnableColorBlend();
        // Clear items are still tested against the depth of the solid ones, but write none, so
        // they do not hide each other.
        Rlgl.DisableDepthMask();
        Draw(_clear, _solid.Length);
        // Must be on again before the next frame, because clearing the depth buffer has no effect
        // while the mask is off.
        Rlgl.EnableDepthMask();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.DisableDepthTest();
    }

    public void Dispose()
    {
        _places.Dispose();
        // The painter was built on the store, so the store is released after it.
        _painter.Dispose();
        _store.Dispose();
    }

    /// <summary>
    /// Gives three vectors for each bone, so 20 bones make 60. They are the first three columns of
    /// the matrix, with the translation in W; the fourth column is left out, being 0, 0, 0, 1 for a
    /// matrix that only moves, turns and scales.
    /// </summary>
    private static Vector4[] Rows(Skeleton skeleton) => [.. skeleton.Bones.SelectMany((bone, i) =>
    {
        // With row vectors the left matrix acts first: from the bind pose into the bone's space,
        // then to where the bone is in the world.
        var m = skeleton.InverseBind[i] * bone.WorldMatrix;
        return new[] { new Vector4(m.M11, m.M21, m.M31, m.M41), new Vector4(m.M12, m.M22, m.M32, m.M42), new Vector4(m.M13, m.M23, m.M33, m.M43) };
    })];

    /// <summary>
    /// The second parameter is where the items begin in _places and _bones: 0 for the solid ones,
    /// their number for the clear ones.
    /// </summary>
    private void Draw(DrawItem[] items, int first)
    {
        GlslProgram? last = null;
        for (int i = 0; i < items.Length; i++)
        {
            var (piece, material) = (items[i].Piece, items[i].Material);
            var program = _painter.Program(SurfacePainter.TraitsOf(items[i], SurfaceTraits.None));
            // View and light stay set in a program while it is in use, so they are sent only when
            // the program changes; neighbours that share one save these calls.
            if (program != last)
            {
                last = program;
                program.Use();
                program.Set("viewProjection", _view.ViewProjection);
                _light.SetTo(program);
            }

            program.Set("tint", material.Tint.ToVector());
            if (material.Texture is { } texture)
            {
                program.Set("textureArea", new Vector4(1f, 1f, 0f, 0f));
                Rlgl.EnableTexture(_store.Of(texture).Id);
            }

            Rlgl.EnableVertexArray(piece.Array);
            // The bone matrices already lead into the world, so an item with a skeleton needs no
            // place. Others are drawn as a single instance, whose matrix is bound from _places.
            if (_bones[first + i] is { } bones)
            {
                program.Set("bones", bones);
                Rlgl.DrawVertexArrayElements(piece.First, piece.Count, null);
            }
            else
            {
                _places.Bind(first + i);
                Rlgl.DrawVertexArrayElementsInstanced(piece.First, piece.Count, null, 1);
            }
        }
    }
}
