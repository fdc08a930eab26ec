using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;

namespace Kobura.Game.Story;

/// <summary>A door on a walker's way.</summary>
/// <param name="CornerIndex">The first corner behind the door.</param>
/// <param name="CornerMetres">Distance between the door and the corner before it.</param>
/// <param name="WayMetres">Length of the way up to the door.</param>
internal readonly record struct Doorway(int CornerIndex, float CornerMetres, float WayMetres, Vector3 Front, Vector3 Middle, Vector3 Back)
{
    public const float StepMetres = 1f;

    public static Doorway? First(World world, Vector3 from, IEnumerable<NavCorner> way)
    {
        var (index, metres) = (0, 0f);
        foreach (var corner in way)
        {
            var to = corner.Position;
            if (world.All<Door>().FirstOrDefault(d => d.IsBetween(from, to))?.Transform is { } door)
            {
                var step = door.Forward * MathF.CopySign(StepMetres, Vector3.Dot(to - from, door.Forward));
                float beside = Vector3.Distance(from, door.Position);
                return new(index, beside, metres + beside, door.Position - step, door.Position, door.Position + step);
            }

            metres += Vector3.Distance(from, to);
            from = to;
            index++;
        }

        return null;
    }
}
