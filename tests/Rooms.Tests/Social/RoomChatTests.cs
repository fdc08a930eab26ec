/*
 * Drives the chat, friend marks, message history and room changes of a running game against a real
 * room server, with a second client as the other player. Most tests enter a room, wait for the own
 * avatar, let the other client join, and then compare what the screens show with the remote calls
 * that client received. Network answers arrive only while Until runs, so a step that depends on
 * one has to wait for it first. The last two tests leave the chat aside and check how the game
 * moves between rooms and comes back after a lost connection.
 */
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Social;
using Kobura.Game.Start;
using Kobura.GameTests.Multiplayer;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Xunit;

namespace Kobura.GameTests.Social;

public sealed class RoomChatTests(RoomsFixture rooms) : GameInRoom(rooms)
{
    private UserInterface Screens => World.Interface;

    [Fact]
    public async Task Typing_moves_nobody_and_the_text_stays_until_the_room_has_it()
    {
        RoomVisit.Instance.Enter("Talk", AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY, static why => Assert.Fail($"{why}"));
        // The chat screen is waited for as well as the avatar, because the clicks below need it.
        await Until(() => Avatar.Own(World) is not null && Screens.Screen<CanvasChatManager>() is not null);
        var ben = await Rooms.Enter("Ben", LobbyVersion.Now);
        var told = new List<RemoteCall>();
        ben.Called += told.Add;
        ben.Join("Talk");
        await Until(() => ben.Room is not null && RoomVisit.Instance.Client!.Players.Count == 2);

        Screens.Click("chat");
        var field = Screens.Find<TextField>("say")!;
        Assert.Same(field, Screens.Focused);
        // W goes to the focused text field, so the interface has to report the key as taken.
        Assert.True(Screens.Press(Key.W));
        // Opening the stickers must not take the focus away from the text field.
        Screens.Click("show-stickers");
        World.Run(0.1f);
        Assert.Same(field, Screens.Focused);
        // A refused text raises a notice and stays in the field, so the player can change it
        // instead of typing it again.
        field.Text = "oh fuck";
        Screens.Press(Key.Enter);
        await Until(() => Screens.Find("notice")?.Data is string said && said.EndsWith("Please don't write \"fuck\" here", StringComparison.Ordinal));
        Assert.Equal("oh fuck", field.Text);
        World.Run(3f);

        Screens.Click("chat");
        field.Text = "you sheep";
        Screens.Press(Key.Enter);

        Screens.Click("chat");
        // Typed while "you sheep" may still be on its way. The second call has to carry "lol"
        // alone, so the sent text must not be mixed into it, and the room's late answer must not
        // wipe it.
        Screens.Type("lol");
        await Until(() => told.Any(static c => c.Name == "speak"));
        World.Run(0.1f);
        Screens.Press(Key.Enter);
        await Until(() => told.Count(static c => c.Name == "speak") == 2);
        Assert.Equal(["you sheep", "lol"], told.Where(static c => c.Name == "speak").Select(static c => c.Arguments[0]));
        Assert.Equal("", field.Text);

        // Three lines in quick succession, with no wait between them. The field has to be empty
        // straight after Enter, before Until has run again.
        foreach (string text in (string[])["run", "left", "behind you"])
        {
            Screens.Click("chat");
            field.Text = text;
            Screens.Press(Key.Enter);
            Assert.Equal("", field.Text);
        }

        // The two earlier lines and these three make five.
        await Until(() => told.Count(static c => c.Name == "speak") == 5);
        Assert.Equal("behind you", told.Last(static c => c.Name == "speak").Arguments[0]);

        Array.ForEach(["wait", "for", "me"], line => ben.Call(CallTarget.All, "speak", [line, "Green"]));
        await Until(() => Screens.Screen<CanvasChatManager>()!.Root.Tree().Count(static w => w.Name == "line of Ben") == 3);

        // Another screen on top must leave the chat lines visible.
        var builder = Screens.Open<BuilderScreen>();
        World.Run(0.1f);
        Assert.Contains(Screens.Screen<CanvasChatManager>()!.Root.Tree(), static w => w is Label { IsShown: true } label && label.Text.Contains("wait", StringComparison.Ordinal));
        builder.Close();

        // Hiding a player removes the lines already shown, and the quick message sent afterwards
        // must not appear either.
        World.Room!.Hide(World.Room!.Players.Single(static p => p.Name == "Ben"), hides: true);
        await Until(() => CountOfBen() == 0);
        // Set by the callback of the call. Without this wait, a count of zero could just mean that
        // the message had not been sent yet.
        bool isHeard = false;
        ben.Call(CallTarget.Others, "speak quickly", [1, "Green"], done: _ => isHeard = true);
        await Until(() => isHeard);
        World.Run(1f);
        Assert.Equal(0, CountOfBen());

        // Counts lines under a dash too, so a hidden player's line that merely lost its name would
        // still be noticed.
        int CountOfBen() => Screens.Screen<CanvasChatManager>()!.Root.Tree().Count(static w => w.Name is "line of Ben" or "line of —");
    }

    [Fact]
    public async Task The_chat_shows_long_names_whole_and_marks_friends()
    {
        // Thirty characters, to strain the width of a chat line.
        const string Name = "MarieCharlotteHoffmannSchneide";
        RoomVisit.Instance.Enter("Names", AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY, static why => Assert.Fail($"{why}"));
        await Until(() => Avatar.Own(World) is not null && Screens.Screen<CanvasChatManager>() is not null);
        var marie = await Rooms.Enter(Name, LobbyVersion.Now);
        marie.Join("Names");
        await Until(() => marie.Room is not null && RoomVisit.Instance.Client!.Players.Count == 2);
        long id = RoomVisit.Instance.Client!.Players.Single(static p => p.Name == Name).Account;
        // The reply must be in place before Load asks for it, and the friendship must be known
        // before Marie speaks, or her line could be built without the mark.
        Web.Replies["getAllmyFriends"] = JsonSerializer.Serialize(new Circle { People = [new() { Player = new() { Id = id, Ties = Ties.Friends } }] });
        Acquaintances.Instance.Load();
        await Until(() => Acquaintances.Instance.IsFriend(id));
        marie.Call(CallTarget.Others, "speak quickly", [0, "Green"]);
        await Until(() => Screens.Screen<CanvasChatManager>()!.Root.Find("line of " + Name) is not null);
        Screens.Click("chat");
        // Lays the opened chat out anew, so that IsCut is read for its present size.
        Screens.Layout();
        // The query is lazy: both assertions below walk the widget tree again.
        var lines = Screens.Screen<CanvasChatManager>()!.Root.Tree().OfType<Label>().Where(static l => l.Text.Contains(Name, StringComparison.Ordinal));
        Assert.All(lines, static l => Assert.False(l.IsCut));
        Assert.All(lines, static l => Assert.Contains("<icon=friendship>", l.Text));
    }

    [Fact]
    public async Task The_message_history_does_not_translate_a_players_name()
    {
        RoomVisit.Instance.Enter("Past", AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY, static why => Assert.Fail($"{why}"));
        await Until(() => Avatar.Own(World) is not null && Screens.Screen<CanvasChatManager>() is not null);
        // The player's name is an ordinary English word, which a translation into German could
        // change. The language is switched before the message arrives, so its history entry is
        // made under the new one.
        TranslationManager.Instance.switchTranslation("localization_de");
        var liar = await Rooms.Enter("Loaded", LobbyVersion.Now);
        liar.Join("Past");
        await Until(() => liar.Room is not null && RoomVisit.Instance.Client!.Players.Count == 2);
        liar.Call(CallTarget.Others, "speak quickly", [0, "Green"]);
        await Until(() => Screens.Screen<CanvasChatManager>()!.Root.Find("line of Loaded") is not null);
        Assert.Contains(CanvasLoggerManager.Instance.Find("Loaded"), static m => m.Sender == "Loaded");
    }

    [Fact]
    public async Task A_player_who_follows_a_friend_leaves_only_when_the_other_room_lets_them_in()
    {
        RoomVisit.Instance.Enter("Here", AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY, static why => Assert.Fail($"{why}"));
        await Until(() => Avatar.Own(World) is not null);
        // Kept to show that a refused join leaves the very same client in place, still in its old
        // room.
        var here = RoomVisit.Instance.Client!;
        RoomRefusal? refusal = null;
        RoomVisit.Instance.JoinPublicRoom("Gone", "", why => refusal = why);
        await Until(() => refusal is not null);
        Assert.Equal((RoomRefusal.NoSuchRoom, here, "Here"), (refusal!.Value, RoomVisit.Instance.Client, here.Room!.Name));

        var ben = await Rooms.Enter("Ben", LobbyVersion.Now);
        ben.Create(new RoomSettings("There", 4) { Properties = new Dictionary<string, object?> { ["map"] = 2 } });
        await Until(() => ben.Room is not null);
        RoomVisit.Instance.JoinPublicRoom("There", "", _ => Assert.Fail());
        // The room name alone is not enough: the new client must also have stopped pausing and the
        // own avatar must exist again.
        await Until(() => ben.Players.Count == 2 && RoomVisit.Instance.Client is { IsPaused: false, Room.Name: "There" } && Avatar.Own(World) is not null);
    }

    [Fact]
    public async Task Players_who_lost_their_place_return_to_a_locked_room_of_a_private_lobby()
    {
        // The game reaches the server through this cable while Ben connects directly, so a cut
        // hits only the game. The address has to be set before the game enters the lobby.
        using var cable = new Cable(Rooms.Address);
        GameState.ServerAddress = cable.Address;
        RoomVisit.Instance.PrivateLobbyWord = "plum";
        // The game is given "plum" and Ben's lobby contains "PLUM", so they meet only if the case
        // of the word makes no difference.
        var ben = await Rooms.Enter("Ben", $"{RoomKeys.PrivateLobby} PLUM {LobbyVersion.Now}");
        ben.Create(new RoomSettings("Den", 4) { Password = "abc", Properties = new Dictionary<string, object?> { ["map"] = 2 } });
        RoomVisit.Instance.EnterLobby();
        await Until(() => ben.Room is not null && RoomVisit.Instance.Client?.State == ConnectionState.Connected);
        RoomVisit.Instance.Client!.Join("Den", "abc");
        await Until(() => ben.Players.Count == 2 && Avatar.Own(World) is not null);

        var kept = Rooms.Options.PlaceTimeout;
        // With no time allowed for keeping a place, the server drops the game soon after the cut,
        // and Ben sees one player. The options belong to the shared fixture, so the old value is
        // put back.
        Rooms.Options.PlaceTimeout = TimeSpan.Zero;
        cable.IsCut = true;
        var here = Avatar.Own(World);
        await Until(() => ben.Players.Count == 1);
        (cable.IsCut, Rooms.Options.PlaceTimeout) = (false, kept);
        await Until(() => ben.Players.Count == 2 && ben.Objects.Values.Any(static o => o.Template == AvatarTemplate.Name));
        // The game returns by itself and keeps its avatar object, while Ben gets an avatar object
        // in the room again.
        Assert.Same(here, Avatar.Own(World));

        // This time the client gives up after half a second. The cable stays cut until the start
        // scene has loaded, so the way back leads through the question on the start screen.
        RoomVisit.Instance.Client!.SecondsToReturn = 0.5;
        cable.IsCut = true;
        await Until(AllStaticMemberVariable.isSTARTSCENELOADED);
        cable.IsCut = false;
        Screens.Open<SelIntro>();
        await Until(() => Screens.Find("yes") is { IsUsable: true });
        // Nothing is typed in again here: the lobby word, room name and password have to be
        // remembered from before.
        Screens.Click("yes");
        await Until(() => ben.Players.Count == 2 && Avatar.Own(World) is not null);
    }
}
