/*
 * Tells the player in words how far away a place is and on which side. DoorTo follows the walking
 * path to find the first door on it; if there is one, To describes the way to that door instead of
 * the place.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;

namespace Kobura.Game.Player;

public static class WayInWords
{
    public static string To(Vector3 place, SceneObject own)
    {
        var door = DoorTo(place, own);
        var way = ((door?.Transform.Position ?? place) - own.Transform.Position) with { Y = 0f };
        // Only the camera's right axis is used, so looking up or down doesn't shorten the way
        // ahead. A right of +X gives an ahead of +Z.
        var aside = (UIOptions.Instance.mainCamera1?.Transform ?? own.Transform).Right;
        float ahead = Vector3.Dot(way, Vector3.Cross(aside, Vector3.UnitY)), right = Vector3.Dot(way, aside);
        int metres = (int)MathF.Round(way.Length());
        // The larger part names the side: 3 ahead and -4 right is "5 m to the left".
        string side = metres == 0 ? "Right here"
            : MathF.Abs(ahead) >= MathF.Abs(right) ? ahead > 0f ? $"{metres} m ahead" : $"{metres} m behind you"
            : right > 0f ? $"{metres} m to the right" : $"{metres} m to the left";
        return door is null ? side : metres == 0 ? "Through this door" : side + ", through the door";
    }

    private static Door? DoorTo(Vector3 place, SceneObject own)
    {
        // Each leg starts at the corner before it.
        var (from, corners) = (own.Transform.Position, new List<NavCorner>());
        own.World.Get<Navigation>().FindPath(from, place, corners);
        foreach (var corner in corners)
        {
            if (own.World.All<Door>().FirstOrDefault(d => d.IsBetween(from, corner.Position)) is { } door)
            {
                return door;
            }

            from = corner.Position;
        }

        return null;
    }
}
