using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Npc;

/// <summary>Puts a piece of litter on the ground. Only the room's master receives this deed, and then informs the other games.</summary>
/// <param name="Kind">Index of the template in <see cref="Litter.Kinds"/>.</param>
/// <param name="Who">Name of the owner; empty for none.</param>
[Deed("drop litter")]
public sealed record DropLitter(int Id, int Kind, Vector3 At, string Who) : RoomDeed
{
    public override CallTarget To => CallTarget.Master;

    public static DropLitter Of(Litter litter) => new(litter.Id, litter.Kind, litter.At, litter.DroppedBy);

    public static DropLitter? Read(string text)
    {
        string[] parts = text.Split(' ', 6);
        return parts.Length == 6 && int.TryParse(parts[0], out int id) && int.TryParse(parts[1], out int kind)
            && Number(parts[2]) is { } x && Number(parts[3]) is { } y && Number(parts[4]) is { } z ? new(id, kind, new Vector3(x, y, z), parts[5]) : null;

        static float? Number(string part) => float.TryParse(part, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number) ? number : null;
    }

    public string ToText() => string.Create(CultureInfo.InvariantCulture, $"{Id} {Kind} {At.X:0.00} {At.Y:0.00} {At.Z:0.00} {Who}");

    public override void Happen(Doer by)
    {
        if (by.IsMe || (by.World.IsControlledHere && by.World.All<Litter>().Count < Goods.MostSharedLitter))
        {
            Lay(by.World);
        }
    }

    internal void Lay(World world)
    {
        if (Kind >= 0 && Kind < Litter.Kinds.Length && Litter.Find(world, Id) is null)
        {
            var litter = Litter.Drop(world, Litter.Kinds[Kind], At, Id);
            if (SchoolPeople.Find(Who) is not null)
            {
                litter.RevealOwner(Who);
            }
        }
    }
}
