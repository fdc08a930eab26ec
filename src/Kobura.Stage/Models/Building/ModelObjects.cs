/*
 * Turns cut meshes and the lists of a Model into objects, renderers, lights, seats and colliders
 * under one scene object. Show or ShowFineToCoarse supplies the visible part, and AddFixtures the
 * rest, which needs no drafts and therefore works with a model from WithoutSurfaces. Positions in
 * the model are read as local to the given object.
 */
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class ModelObjects
{
    /// <summary>
    /// Multiplied by the diagonal of the mesh bounds: a diagonal of 2 gives a shadow reach of 30.
    /// </summary>
    private const float ShadowReachPerSize = 15f;

    public static void Show(SceneObject it, IReadOnlyList<PaintedMesh> meshes)
    {
        for (int i = 0; i < meshes.Count; i++)
        {
            var (finish, mesh) = meshes[i];
            // The first mesh sits on the object itself, where ShowFineToCoarse looks for its
            // renderer. Further meshes get a child each, since they need their own material.
            var holder = i == 0 ? it : it.AddChild(finish.ToString());
            holder.Add<MeshRenderer>(r =>
            {
                r.Mesh = mesh;
                r.Material = finish.Material();
                r.CastsShadow = finish.CastsShadow();
            });
        }
    }

    /// <summary>
    /// Needs at least one mesh, the finest first. The coarser ones are shown with the material of
    /// the first, as their own finish is dropped.
    /// </summary>
    public static void ShowFineToCoarse(SceneObject it, IReadOnlyList<PaintedMesh> fineToCoarse)
    {
        Show(it, [fineToCoarse[0]]);
        var renderer = it.Get<MeshRenderer>()!;
        renderer.CoarserMeshes = [.. fineToCoarse.Skip(1).Select(static m => m.Mesh)];
        renderer.ShadowReach = fineToCoarse[0].Mesh.Bounds.Size.Length() * ShadowReachPerSize;
    }

    public static void AddFixtures(SceneObject it, Model model)
    {
        AddLights(it, model);
        AddSeats(it, model);
        AddSolids(it, model);
        AddThings(it, model);
    }

    public static void AddLights(SceneObject it, Model model)
    {
        foreach (var lamp in model.Lamps)
        {
            it.AddChild("Lamp", lamp.Position).Add<PointLight>(l =>
            {
                l.Color = lamp.Color;
                l.ReachMetres = lamp.Range;
                l.Strength = lamp.Strength;
                l.NightOnly = lamp.IsNightOnly;
                // The room is stored in world space using the matrix read here, so the object must
                // already stand in its final place.
                l.Room = lamp.Room?.Transform(it.Transform.WorldMatrix);
            });
        }
    }

    public static void AddSeats(SceneObject it, Model model)
    {
        foreach (var seat in model.Seats)
        {
            var chair = it.AddChild("Seat", seat.Position, new(0f, seat.Yaw, 0f));
            chair.Tag = Stage.AllStaticMemberVariable.Tag.SCHOOL_CHAIR;
            chair.Add(new Seat { Hands = seat.Hands });
        }
    }

    public static void AddThings(SceneObject it, Model model)
    {
        foreach (var thing in model.Things)
        {
            var o = it.Scene.Place(thing.Template, thing.Position, new(0f, thing.Yaw, 0f), thing.Name);
            // Place received the model's local numbers. With keepWorld false they stay unchanged
            // and now count from the parent, which moves the thing to its proper spot.
            o.Transform.SetParent(it.Transform, keepWorld: false);
            o.Transform.LocalScale = new(thing.Scale);
        }
    }

    public static void AddSolids(SceneObject it, Model model)
    {
        foreach (var solid in model.Solids)
        {
            // An aligned box can be a collider on the object itself, offset by its centre. A
            // tilted one needs a child to carry the rotation, and its centre becomes the child's
            // position.
            if (solid.AxisAlignedSize is { } size)
            {
                it.Add<BoxCollider>(c => (c.Center, c.Size, c.IsTransparent) = (solid.Center, size, solid.IsSeeThrough));
            }
            else
            {
                var o = it.AddChild("Solid", solid.Center);
                o.Transform.LocalRotation = solid.Rotation;
                o.Add<BoxCollider>(c => (c.Size, c.BlocksPaths, c.IsTransparent) = (solid.Size, !solid.IsRoof, solid.IsSeeThrough));
            }
        }
    }
}
