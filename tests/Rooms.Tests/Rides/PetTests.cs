/*
 * Checks both directions of pet sharing: Ann's saved pets must reach Ben and follow her, and pets
 * that Ben's client announces must be filtered before her game shows them.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Rides;
using Kobura.GameTests.Multiplayer;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Rides;

public sealed class PetTests(RoomsFixture rooms) : GameWithBen(rooms)
{
    [Fact]
    public async Task Pets_come_along_and_invented_ones_of_other_games_are_not_shown()
    {
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.VW;
        SaveGame.Instance.newJSON.jsonConfig.pets =
        [
            new() { pet = "BEE_A†640", petName = "Mochi", petSize = 10, slot = 1 },
            new() { pet = "UNICORN_C†805", petSize = 5, slot = 2 },
        ];
        await Meet(MeadowMap);
        await Until(() => CallsToBen.Exists(static c => c.Name == "bring pets" && ((string[])c.Arguments[0]!).SequenceEqual(["BEE_A", "UNICORN_C"])));
        var own = Ann.Get<PetOwner>()!;
        // Height is a fifth of the saved size: 10 gives 2 and 5 gives 1.
        Assert.Equal([2f, 1f], own.Shown.Select(static p => p.Transform.LocalScale.Y));

        // The 12 m jump leaves the pets behind, so they have to catch up within 8 s.
        Ann.Get<CharacterBody>()!.Transform.Position += new Vector3(0f, 0f, 12f);
        World.Run(8f);
        Assert.All(own.Shown, p => Assert.InRange(Vector3.Distance(p.Transform.Position, Ann.Transform.Position), 0.5f, 4f));

        // Of these three only one may be shown, and none of the names sent may remain on it.
        BensGame.Call(CallTarget.Others, "bring pets", [(string[])["CAT_A", "AVATAR", "DOG_B"], (string[])["Big", "Odd", "fucker"], (int[])[500, 5, 5], false], buffered: true);
        await Until(() => Ben.Get<PetOwner>()!.Shown.Count > 0);
        var pet = Assert.Single(Ben.Get<PetOwner>()!.Shown);
        Assert.Equal("", pet.Get<PetFollower>()!.Name);
    }
}
