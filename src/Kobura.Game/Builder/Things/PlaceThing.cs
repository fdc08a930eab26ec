using Kobura.Game.Foundation;
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Builder;

/// <summary>Somebody places a thing, or changes one.</summary>
/// <param name="Text">As <see cref="PlacedThing.ToText"/> writes it.</param>
/// <param name="IsNew">A change alone doesn't bring back what was taken away meanwhile.</param>
[Deed("place thing")]
public sealed record PlaceThing(string Text, bool IsNew) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (PlacedThing.Read(Text) is { } thing)
        {
            by.World.First<BuildingGround>()?.Hear(thing, IsNew, by);
            if (by.IsMe && IsNew)
            {
                QuessaStatistics.Instance.postStat(DoStats.BUILD_OBJECT);
            }
        }
    }
}
