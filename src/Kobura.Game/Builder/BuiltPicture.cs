using Kobura.Engine;
using Kobura.Game.UserContent;

namespace Kobura.Game.Builder;

/// <summary>A picture of the map with the buildings of only one player, for a complaint about that player.</summary>
internal static class BuiltPicture
{
    /// <summary>Gives a JPEG file, or null if no picture could be taken.</summary>
    public static IEnumerable<Wait> Take(World world, long maker, Action<byte[]?> done)
    {
        var (things, cubes) = (world.First<BuildingGround>(), world.First<CubeGround>());
        var theirs = cubes?.ShowAlone(maker);
        try
        {
            foreach (var wait in ViewPicture.Take(world, done, [.. things?.ObjectsOfOthers(maker) ?? [], .. cubes?.ShownBlocks ?? []]))
            {
                yield return wait;
            }
        }
        finally
        {
            theirs?.Destroy();
        }
    }
}
