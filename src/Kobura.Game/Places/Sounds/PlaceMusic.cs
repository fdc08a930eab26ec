/*
 * Finds the song for the spot where someone stands. The constructor lists the places that have a
 * song in the table and tests once whether each has a roof; At then returns the song of the first
 * place that is near, on the same floor, in view and equally roofed.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Places;

internal sealed class PlaceMusic
{
    private const float MostHeightDifferenceMetres = 2f;

    private const float HearingMetres = 13f;

    private const float HighestRoofMetres = 30f;

    private static readonly Vector3 AboveDoors = new(0f, 2.4f, 0f);

    private static readonly Lazy<Dictionary<string, string>> Table = new(static () =>
        TextTable.Read("place-music").Rows.ToDictionary(static l => l.Field, static l => l.Value));

    private readonly PhysicsWorld _physics;
    private readonly (Vector3 Heart, bool HasRoof, string Song)[] _places;

    public PlaceMusic(World world)
    {
        _physics = world.Get<PhysicsWorld>();
        // Places added to the world later are not in this list.
        _places =
        [
            .. world.All<Place>().Where(static p => Table.Value.ContainsKey(p.Object.Name))
                .Select(p => (p.Transform.Position, HasRoof(p.Transform.Position), Table.Value[p.Object.Name])),
        ];
    }

    public string? At(Vector3 feet)
    {
        foreach (var (heart, hasRoof, song) in _places)
        {
            // The cheap distance tests come first, so rays are cast just for places nearby. The
            // line of sight runs 2.4 m above both floors, so lower things do not block it.
            // Comparing roofs keeps the music of a room from a listener under the open sky.
            if (Vector3.DistanceSquared(heart, feet) < HearingMetres * HearingMetres && MathF.Abs(heart.Y - feet.Y) < MostHeightDifferenceMetres
                && _physics.CanSee(heart + AboveDoors, feet + AboveDoors) && HasRoof(feet) == hasRoof)
            {
                return song;
            }
        }

        return null;
    }

    private bool HasRoof(Vector3 feet) => _physics.Raycast(feet + AboveDoors, Vector3.UnitY, HighestRoofMetres);
}
