/*
 * Puts the running game and a bare client, Ben, in one room and follows a costume both ways. The
 * game dresses its avatar before Ben joins, so he can only learn of it from what the room tells a
 * latecomer. Ben then creates an avatar with another costume in its look, and the game must show
 * the default outfit.
 */
using System.Numerics;
using Kobura.Game.Customization;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.GameTests.Multiplayer;
using Kobura.Stage;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.SmallAvatars;

public sealed class SmallAvatarTests : GameInRoom
{
    private const string WitchCostume = "MIMZU_UTC_COSTUME_7_WITCH_BOW";

    public SmallAvatarTests(RoomsFixture rooms)
        : base(rooms)
    {
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.YH;
    }

    [Fact]
    public async Task Latecomers_see_a_small_avatars_clothes_but_none_that_were_never_bought()
    {
        // Declared before the first wait because Until captures it, and polls Ben only once he
        // exists.
        RoomsClient? ben = null;
        RoomVisit.Instance.Enter("Island", "Quessa_VW_and_YH", static why => Assert.Fail($"{why}"));
        await Until(() => Avatar.Own(World) is not null);
        var worn = AvatarStyle.Current.Clothes();
        worn.uniform_KEY = WitchCostume;
        MenuAvatar.Wear(World, worn);
        string mine = AvatarStyle.Current.OwnLook();
        World.Run(1f);

        ben = await Rooms.Enter("Ben", LobbyVersion.Now);
        var told = new List<RemoteCall>();
        ben.Called += told.Add;
        ben.Join("Island");
        await Until(() => told.Exists(static c => c.Name == "change clothes"));
        string seen = (string)told.First(static c => c.Name == "change clothes").Arguments[0]!;
        Assert.Equal(("WITCH_BOW", mine.Contains(WitchCostume, StringComparison.Ordinal)), (Dresser.LookOf(AvatarStyle.Read(seen)!).Outfit, true));

        // Ben reuses the game's own look with only the costume key swapped, so height and hair
        // should still come through.
        ben.CreateObject(AvatarTemplate.Name, new Vector3(1f, 0.1f, -20f), Quaternion.Identity, [mine.Replace(WitchCostume, "MIMZU_OUTFIT_8_COOKING", StringComparison.Ordinal)]);
        await Until(() => Avatar.Of(World, ben.Me!.Number) is not null);
        var look = Avatar.Of(World, ben.Me!.Number)!.Object.Get<Person>()!.Look;
        Assert.Equal((0.8f, Look.DefaultOutfit, true), (look.HeightFactor, look.Outfit, look.HairColor.B > look.HairColor.R));

        async Task Until(Func<bool> done)
        {
            // At most 600 rounds of 0.05 seconds, so 30 seconds of game time. The condition is
            // evaluated again in the assertion, so it must stay true.
            for (int i = 0; i < 600 && !done(); i++)
            {
                ben?.Poll();
                World.Run(0.05f);
                await Task.Delay(10);
            }

            Assert.True(done());
        }
    }
}
