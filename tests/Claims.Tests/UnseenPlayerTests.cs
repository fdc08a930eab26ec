using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.Rides;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

/// <summary>Deeds of others that the player reads about or sees close up.</summary>
public sealed class UnseenPlayerTests(RoomsFixture rooms) : GreedyGame(rooms)
{
    [Fact]
    public async Task A_pets_sign_names_its_owner_and_disappears_with_an_invisible_owner()
    {
        await Meet(Meadow);
        Move(Ann.Transform.Position + (Ann.Transform.Forward * 2f));
        await For(1f);
        Claim("bring pets", (string[])["CAT_A"], (string[])["Cleo: I hate you"], (int[])[5], true);
        await Until(() => Signs().Any());
        Assert.Equal(["- Ben: Cleo: I hate you -"], Signs());
        Claim("be unseen", true);
        await Until(() => Disguise.Conceals(Ben));
        World.Run(0.1f);
        Assert.Empty(Signs());

        IEnumerable<string> Signs() => World.Interface.Screen<PetSigns>()!.Root.Tree().OfType<Label>().Where(static l => l.IsShown).Select(static l => l.Text);
    }

    [Fact]
    public async Task Signs_and_ice_dont_cover_the_players_view()
    {
        await Meet(Meadow);
        var (eye, beside) = (World.First<Camera>()!.Transform, Ann.Transform.Position + Vector3.UnitX);
        float above = Person.HeadOf(Ben).Y - Ben.Transform.Position.Y + 0.6f;
        Assert.Equal(0f, await Shown(eye.Position + (eye.Forward * 0.8f) - (Vector3.UnitY * above)));
        Assert.Equal(1f, await Shown(beside));
        Claim("cast ice", beside + (Vector3.UnitY * 1.7f), Vector3.UnitZ, BensGame.ServerTime);
        await Until(() => World.First<Ice>() is not null);
        Assert.Equal(beside.Y, World.First<Ice>()!.Transform.Position.Y, 0.2f);

        async Task<float> Shown(Vector3 from)
        {
            await Until(() => World.First<SignAbove>() is null);
            Move(from);
            await Until(() => Vector3.Distance(Ben.Transform.Position, from) < 0.1f);
            await Until(() =>
            {
                Claim("show feeling", "ANGER");
                return World.First<SignAbove>() is not null;
            });
            World.Run(2f);
            return World.First<SignAbove>()!.Object.GetBelow<MeshRenderer>()!.Opacity;
        }
    }
}
