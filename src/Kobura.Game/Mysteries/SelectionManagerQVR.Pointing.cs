using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Mysteries;

namespace Kobura.Game.Mysteries;

/// <summary>Lets the player click things of the searched furniture directly, not only their names in the list.</summary>
public sealed partial class SelectionManagerQVR
{
    private const float DrawerFrontMetres = 0.07f;

    private const float ClickMarginMetres = 0.02f;

    /// <param name="at">Place in the window, from (0, 0) at the top left to (1, 1) at the bottom right.</param>
    private void Touch(Vector2 at, float aspect)
    {
        if (_held is not null || _eye is not { } eye)
        {
            return;
        }

        var (from, way) = eye.Ray(at, aspect);
        var thing = Nearest(Furniture.qvrJSONStoryModeItem.slots.Where(Furniture.Shows), s => Furniture.ThingOf(s)?.AllBelow<MeshRenderer>().Min(Far));
        QVRJSONStoryModeItemAction[] actions = [.. Furniture.qvrJSONStoryModeItem.actions.Where(a => a.actualAction != QVRJSONStoryModeItemAction.Exit && IsPossible(a))];
        var (part, before) = Nearest(actions, a => Along(a, isWhole: false));
        if (thing.Found is { } slot && thing.Far < before)
        {
            Observe(slot);
        }
        else if ((part ?? Nearest(actions, a => Along(a, isWhole: true)).Found) is { } action)
        {
            Act(action);
        }

        float? Far(MeshRenderer seen) => new Bounds(seen.WorldBounds.Min - new Vector3(ClickMarginMetres), seen.WorldBounds.Max + new Vector3(ClickMarginMetres)).Meets(from, way);

        // Unless the whole part is wanted, only the front of a drawer counts, so that clicks from above reach the things in it.
        float? Along(QVRJSONStoryModeItemAction action, bool isWhole)
        {
            var moved = Furniture.ListAnimationsDynamics[action.position];
            if (moved.Object.Get<MeshRenderer>() is not { Mesh.Bounds: var box } || !Matrix4x4.Invert(moved.Transform.WorldMatrix, out var inside))
            {
                return null;
            }

            box = !isWhole && moved.SlideMetres.Z > 0f ? box with { Min = box.Min with { Z = box.Max.Z - DrawerFrontMetres } } : box;
            return box.Meets(Vector3.Transform(from, inside), Vector3.TransformNormal(way, inside));
        }

        static (T? Found, float Far) Nearest<T>(IEnumerable<T> all, Func<T, float?> far)
            where T : class =>
            all.Select(t => (Found: (T?)t, Far: far(t))).Where(static t => t.Far is not null)
                .Select(static t => (t.Found, t.Far!.Value)).DefaultIfEmpty((null, float.PositiveInfinity)).MinBy(static t => t.Item2);
    }
}
