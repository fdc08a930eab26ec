/*
 * Checks what party games do in Ann's game when Ben's game announces them or claims that somebody
 * plays. The claim "start game" announces a round; "play game" carries the same values and adds a
 * player's number and a flag. GameField lists known rounds in Rounds, while OwnRound is the one
 * that Ann takes part in. Most tests first wait until a claim has arrived and then check what it
 * did or didn't change.
 */
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Combat;
using Kobura.Game.Minigames;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Protocol.Rooms;
using Kobura.Server.Rooms;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class GameFieldClaimsTests(RoomsFixture rooms) : GreedyGame(rooms)
{
    [Fact]
    public async Task A_party_game_waits_until_the_player_has_closed_the_builder()
    {
        const int HideAndSeek = 1;
        await Meet(MeadowMap, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.Play] = HideAndSeek }));
        var field = World.First<GameField>()!;
        var builder = World.Interface.Open<BuilderScreen>();
        Claim("start game", 20, "01", 1, BensGame.ServerSeconds, 0);
        await Until(() => field.Rounds.Count > 0);
        // The round is known by now. A further second must neither draw Ann in nor close her
        // builder.
        World.Run(1f);
        Assert.Null(field.OwnRound);
        Assert.Same(builder, World.Interface.Screen<BuilderScreen>());
        builder.Close();
        await Until(() => field.OwnRound is not null);

        // Hide() removes Ben, the seeker, from Ann's game. Without a seeker the round ends.
        await Hide();
        await Until(() => field.OwnRound is null);
    }

    [Fact]
    public async Task Thrown_shoes_dont_knock_players_off_the_glass_bridge()
    {
        await Meet(FairMap);
        var field = World.First<GameField>()!;
        Claim("start game", 6, "01", 1, BensGame.ServerSeconds, 0);
        await Until(() => field.OwnRound is { Time: > 0.5f });
        var (life, met) = (Ann.Get<Life>()!, 0);
        // Counts hits, because shoes that miss would prove nothing.
        life.Met += _ => met++;
        // Ben throws from 1.5 behind Ann again and again, until three shoes have hit or she is out
        // of the round.
        await Until(() =>
        {
            Move(Ann.Transform.Position - (Ann.Transform.Forward * 1.5f));
            Claim("throw shoe", Ann.Transform.Forward);
            return met > 2 || field.OwnRound?.Player is null;
        });
        // The loop also ends when Ann drops out, so this tells the two endings apart.
        Assert.NotNull(field.OwnRound?.Player);
        Assert.Equal(Life.PersonPoints, life.Left);
    }

    [Fact]
    public async Task The_teleport_list_keeps_hiding_players_for_those_outside_the_game()
    {
        const int HideAndSeek = 1;
        await Meet(MeadowMap, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.Play] = HideAndSeek }));
        // The start lies ten seconds back, so the round is already running when the claim arrives.
        // The number is Ann's own, not Ben's.
        Claim("play game", 20, "01", 1, BensGame.ServerSeconds - 10, 0, World.Room!.Me!.Number, true);
        await Until(() => World.First<GameField>()!.Rounds is [{ Time: > 0f }]);
        await RunFor(0.5f);
        // The one entry is Ben.
        Assert.Single(Ann.Get<Teleport>()!.ToPlayers());
    }

    [Fact]
    public async Task The_teleport_list_leaves_out_players_who_hide_in_the_same_game()
    {
        const int HideAndSeek = 1;
        await Meet(MeadowMap, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.Play] = HideAndSeek }));
        await Until(() => World.First<GameField>()!.Start(PartyGame.Find(20)!));
        await Until(() => CallsToBen.Exists(static c => c.Name == "play game"));
        // Sends the last "play game" call that reached Ben back to all with the same arguments, so
        // that he joins the very round that Ann started.
        BensGame.Call(CallTarget.All, "play game", [.. CallsToBen.Last(static c => c.Name == "play game").Arguments], buffered: true);
        await Until(() => Ben.Get<Hiding>() is not null);
        Assert.Empty(Ann.Get<Teleport>()!.ToPlayers());
    }

    [Theory]
    [InlineData("start game")]
    [InlineData("play game")]
    public async Task A_blocked_player_can_neither_announce_a_game_nor_take_others_into_it(string deed)
    {
        await Meet(FairMap);
        await Block();
        // Earlier notices must be gone, so that one found later can only come from the claim.
        await Until(() => World.Interface.Find("notice") is null);
        object?[] start = [1, "01", 1, BensGame.ServerSeconds, 0];
        Claim(deed, deed == "start game" ? start : [.. start, BensGame.Me!.Number, true]);
        // The round is still recorded, which proves that the claim arrived. It just has no effect
        // on Ann.
        await Until(() => World.First<GameField>()!.Rounds.Count > 0);
        Assert.Null(World.Interface.Find("notice"));
        await RunFor(1f);
        Assert.Null(World.First<GameField>()!.OwnRound);
    }
}
