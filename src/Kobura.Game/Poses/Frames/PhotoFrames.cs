/*
 * Builds two props that hold a photo: a frame that hangs and one on legs. Both templates go
 * through Build, which places the wooden model, adds a sheet in front and gives the object a
 * FramedPhoto that owns the sheet's renderer. The mesh is shared by all frames; what differs, the
 * picture, is the renderer's material.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Poses;

public static class PhotoFrames
{
    /// <summary>
    /// DoubleBorder is the border of two opposite sides together: 0.035 on each, which leaves 1.53
    /// by 0.83 for the photo.
    /// </summary>
    private const float Width = 1.6f, Height = 0.9f, DoubleBorder = 0.07f, LegHeight = 0.8f;

    private static readonly Prop Hanging = new(static m => Draw(m, 0f)), Standing = new(static m =>
    {
        Draw(m, LegHeight);
        foreach (float x in (float[])[-0.6f, 0.6f])
        {
            m.Rod(Palette.WoodDark, new Vector3(x, 0f, 0.22f), new Vector3(x, LegHeight + 0.1f, -0.03f), 0.03f, 6);
            m.Rod(Palette.WoodDark, new Vector3(x, 0f, -0.28f), new Vector3(x, LegHeight + 0.5f, -0.05f), 0.03f, 6);
        }

        m.SolidPost(Vector3.Zero, Width, LegHeight + Height, 0.4f);
    });

    /// <summary>
    /// One unit wide and high and centred on its origin; Build scales it to the inside of the
    /// frame. The texture's u runs against x, from 1 at the left corner in x to 0 at the right.
    /// </summary>
    private static readonly Mesh Sheet = new(
        [new(-0.5f, -0.5f, 0f), new(0.5f, -0.5f, 0f), new(0.5f, 0.5f, 0f), new(-0.5f, 0.5f, 0f)],
        [Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ],
        [0, 1, 2, 0, 2, 3],
        "photo")
    {
        TexCoords = [new(1f, 1f), new(0f, 1f), new(0f, 0f), new(1f, 0f)],
    };

    [Template("props/photo-frame")]
    public static void BuildHanging(SceneObject it) => Build(it, Hanging, 0f);

    [Template("props/photo-stand")]
    public static void BuildStanding(SceneObject it) => Build(it, Standing, LegHeight);

    private static void Build(SceneObject it, Prop frame, float above)
    {
        frame.Build(it);
        // The sheet's origin is its middle, hence half the height: 0.45 when hanging, 0.8 + 0.45 =
        // 1.25 on legs.
        var sheet = it.AddChild("Photo", new Vector3(0f, above + (Height / 2f), 0.035f));
        sheet.Transform.LocalScale = new Vector3(Width - DoubleBorder, Height - DoubleBorder, 1f);
        var renderer = sheet.Add<MeshRenderer>(static r => (r.Mesh, r.CastsShadow) = (Sheet, false));
        // The setter of Sheet puts the empty material on the renderer, so the renderer must exist
        // first.
        it.Add<FramedPhoto>(f => f.Sheet = renderer);
    }

    private static void Draw(Model m, float above)
    {
        m.Post(Palette.WoodDark, 0f, above, 0f, Width, Height, 0.05f, 0.01f);
        m.Post(Palette.White, 0f, above + (DoubleBorder / 2f), 0.015f, Width - DoubleBorder, Height - DoubleBorder, 0.03f);
    }
}
