using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>Tells players where to look for something.</summary>
internal static class WayInWords
{
    /// <summary>How far it is and on which side of who stands there.</summary>
    public static string To(Vector3 place, Transform own)
    {
        var way = (place - own.Position) with { Y = 0f };
        float ahead = Vector3.Dot(way, own.Forward), right = Vector3.Dot(way, own.Right);
        int metres = (int)MathF.Round(way.Length());
        return metres == 0 ? "Right here"
            : MathF.Abs(ahead) >= MathF.Abs(right) ? ahead > 0f ? $"{metres} m ahead" : $"{metres} m behind you"
            : right > 0f ? $"{metres} m to the right" : $"{metres} m to the left";
    }
}
