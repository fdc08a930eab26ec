using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Protocol.Rooms;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

/// <summary>Where Ben's game can have faces.</summary>
public sealed class FacesInRoomTests(RoomsFixture rooms) : GameWithBen(rooms)
{
    [Theory]
    [InlineData(AvatarTemplate.Name)]
    [InlineData(AvatarTemplate.Name, 50, true)]
    [InlineData(AvatarTemplate.Name, 200, true)]
    [InlineData("WOLF")]
    [InlineData("pets/DOG")]
    [InlineData("ai_zombies/AI_ZombiePrefabAI")]
    public async Task Nobody_has_a_face_at_somebodys_hips(string who, int size = 100, bool isAtStudent = false)
    {
        await Meet(Meadow);
        var other = isAtStudent ? World.Spawn("people/girl", Ann.Transform.Position + (Vector3.UnitX * 4f)) : Ann;
        bool isPlayer = !who.Contains('/', StringComparison.Ordinal) || who == AvatarTemplate.Name;
        var told = isPlayer ? Bens : BensGame.CreateObject(who, Ben.Transform.Position, Quaternion.Identity, ofRoom: true)!;
        await Until(() => World.First<RoomWorld>()!.Find(told.Id) is not null);
        var it = World.First<RoomWorld>()!.Find(told.Id)!.Object;
        if (who == "WOLF")
        {
            BensGame.Call(CallTarget.All, "be animal", [who]);
            await Until(() => Disguise.HidesAsAnimal(it));
        }
        else if (isPlayer && size != 100)
        {
            BensGame.Call(CallTarget.Others, "be of size", [size], buffered: true);
            await Until(() => it.Get<Growing>()!.Size == size);
        }

        World.Run(0.5f);
        var bones = who == "WOLF" ? it.AllBelow<Skeleton>().Last() : it.Get<Skeleton>()!;
        var (face, hips) = size > 100 ? (other.Get<Skeleton>()!["Head"]!, bones["Hips"]!) : (bones["Head"]!, other.Get<Skeleton>()!["Hips"]!);
        var (moved, stays) = size > 100 ? (hips, face) : (face, hips);
        var shift = moved.Position - it.Transform.Position;
        int frames = 0;
        await Until(() =>
        {
            BensGame.SetState(told, stays.Position + (other.Transform.Forward * 0.15f) - shift, it.Transform.Rotation, told.Latest.Extra.ToArray());
            return ++frames > 200;
        });
        Assert.InRange(((face.Position - hips.Position) with { Y = 0f }).Length(), 0.3f, 1f);
    }
}
