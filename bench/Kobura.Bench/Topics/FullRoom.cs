/*
 * Fills a room step by step: one other player comes first, then the game's own player, then a
 * crowd at once, and at last single newcomers. The local functions carry it: Come sends a player
 * and counts it in sent, Until keeps the game stepping and drawing, and AreDressed tells when all
 * avatars show their clothes. The order matters, as each stage waits for the one before.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Bench.Topics;

/// <summary>Measures a full room in the school, where all other players walk in circles.</summary>
internal sealed class FullRoom : ITopic
{
    private const int Newcomers = 6;

    public IEnumerable<Row> Measure()
    {
        string folder = Path.Combine(Path.GetTempPath(), "kobura-bench-" + Guid.NewGuid());
        using var game = new PlayedGame(folder);
        using var others = new OtherPlayers(GameState.ServerAddress);
        int sent = 0;
        SaveGame.Instance.userAgreedToTermsAndPrivacy();
        game.World.Interface.Click("play-qz");
        Come();
        Until(() => others.PlayersInRoom == 1);
        RoomVisit.Instance.EnterFromStartMenu(OtherPlayers.Room, AllStaticMemberVariable.SCENE_GIRL_QZ);
        Until(() => Avatar.Own(game.World) is not null && RoomVisit.Instance.Client is { IsPaused: false });
        game.Play(3f);
        // The others move with the extra state of the first avatar that the client knows, so an
        // avatar must be in the room by now.
        others.Move(RoomVisit.Instance.Client!.Objects.Values.First(static o => o.Template == AvatarTemplate.Name).LatestState.Extra.Span);
        // One place is kept for the game's own player and six for the newcomers, who bring the
        // room to its full number later.
        while (sent < OtherPlayers.MostPlayersInRoom - 1 - Newcomers)
        {
            Come();
        }

        Until(() => others.PlayersInRoom == sent);
        var clock = Stopwatch.StartNew();
        // sent counts only the others, so the own avatar adds one.
        Until(() => AreDressed(sent + 1));
        yield return new Row($"{sent} players come at once and all are dressed", clock.Elapsed.TotalSeconds, "s", 15);

        var watch = new FrameWatch(game.Window);
        double longest = 0d;
        for (int i = 0; i < Newcomers; i++)
        {
            Come();
            longest = Math.Max(longest, watch.Until(() => AreDressed(sent + 1)));
        }

        yield return new Row("A newcomer holds a frame up", longest, "ms", 20);
        watch.For(10d);
        yield return new Row($"Frame with {OtherPlayers.MostPlayersInRoom} players who walk", watch.MedianMilliseconds, "ms", 50);

        void Come() => others.Come(game.TokenOfNewPlayer($"Player {sent++}"));

        // The count must match too: without it, the check would pass before a newcomer's avatar
        // exists, since the older ones are already dressed.
        bool AreDressed(int count) =>
            game.World.All<Avatar>().Count == count && game.World.All<Avatar>().All(static a => a.Object.Get<Person>()!.IsLookVisible);

        // The compiler passes the text of the condition as what, so Patience.Until is told which
        // wait it serves.
        void Until(Func<bool> holds, [CallerArgumentExpression(nameof(holds))] string what = "") => Patience.Until(holds, () =>
        {
            game.Window.Step(1f / 30f);
            game.Window.Draw();
            Thread.Sleep(5);
        }, what);
    }
}
