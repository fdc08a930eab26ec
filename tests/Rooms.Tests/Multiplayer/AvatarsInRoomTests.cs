/*
 * Tests rooms from Ann's side: her whole game runs in World, while Ben and the others are bare
 * RoomsClient connections that send objects, states and calls by hand. RoomVisit takes Ann into a
 * room, and the tests then compare her world, her menus and the other clients' copies of the room.
 * Messages take time to cross, so nearly every step waits with Until before the next one relies on
 * it. Several tests turn on who is master, because that role passes on when a player leaves and
 * decides whose game leads the students, the clock and the weather.
 */
using System.Numerics;
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Customization;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Multiplayer.Students;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.Social;
using Kobura.Game.Story;
using Kobura.Game.UserContent.Worlds;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;
using Avatar = Kobura.Game.Player.Avatar;

namespace Kobura.GameTests.Multiplayer;

/// <summary>Ann's whole game runs here. The other players have only connections to the server.</summary>
public sealed class AvatarsInRoomTests(RoomsFixture rooms) : GameInRoom(rooms)
{
    /// <summary>
    /// Read afresh at each use, because it becomes null once Ann has been put out and the tests
    /// wait for exactly that.
    /// </summary>
    private static RoomsClient? Client => RoomVisit.Instance.Client;

    [Fact]
    public async Task Players_see_what_others_do_and_wear_and_false_claims_have_no_effect()
    {
        RoomVisit.Instance.Enter("Meadow", AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY, static why => Assert.Fail($"{why}"));
        await Until(() => Avatar.Own(World) is not null);
        var own = Avatar.Own(World)!.Object;
        var ben = await Rooms.Enter("Ben", LobbyVersion.Now);
        var told = new List<RemoteCall>();
        ben.Called += told.Add;
        ben.Join("Meadow");
        await Until(() => ben.Objects.Values.Any(static o => o.Template == AvatarTemplate.Name));
        var anns = ben.Objects.Values.Single(static o => o.Template == AvatarTemplate.Name);

        // The clothes record names an outfit that does not exist and holds numbers out of range.
        // Ann's game must still build the avatar and dress it in the default outfit.
        var bens = ben.CreateObject(
            AvatarTemplate.Name, new Vector3(2f, 0f, -40f), Quaternion.Identity,
            ["{\"uniformTexture_KEY\":\"NOTHING_AT_ALL\",\"skin\":-99,\"hair_R\":\"NaN\",\"SCEPTER_L\":-5}"])!;
        await Until(() => World.All<Avatar>().Count == 2);
        var seen = Avatar.Of(World, ben.Me!.Number)!.Object;
        Assert.Equal(Look.DefaultOutfit, seen.Get<Person>()!.Look.Outfit);
        Assert.False(seen.Get<Avatar>()!.IsOwn);

        own.Get<Animator>()!.Play("clap");
        await Until(() => Mirrors("clap"));
        own.Get<Flying>()!.Rise();
        await Until(() => Mirrors("Fly"));
        Assert.True(seen.Get<ThirdPersonCharacter>()!.m_Flying);
        own.Get<TakenUp>()!.Take("GUITAR");
        own.Get<TakenUp>()!.Light("FLASHLIGHT_RED");
        await Until(() => Mirrors("Fly") && seen.Get<Equipment>()!.At("Lap") is not null && seen.GetBelow<PointLight>() is not null);
        // The array is as long as a real state, but each byte is 255. Ann's game takes the
        // swimming flag from it, yet the animator stays in "Fly" because the movement these bytes
        // claim is not taken up.
        ben.SetState(bens, bens.LatestState.Position, Quaternion.Identity, Enumerable.Repeat((byte)255, anns.LatestState.Extra.Length).ToArray());
        await Until(() => seen.Get<ThirdPersonCharacter>()!.m_Swimming);
        Assert.Equal("Fly", seen.Get<Animator>()!.StateName());

        ben.Call(CallTarget.Others, "show feeling", ["HAPPY"]);
        await Until(() => World.All<SignAbove>().Count == 1);

        // Outside the paint arena, paint only makes players laugh.
        ben.Call(CallTarget.Others, "hit with paint", [new[] { anns.Id }, new[] { "" }, new[] { 100 }, false]);

        Life.Of(own)!.Take(new Hit(6, seen) { Tickles = true });
        await Until(() => own.Get<Animator>()!.GetBool("ai/Laugh1"));
        // The points are still full, so neither Ben's paint nor a tickling hit of 6 costs life;
        // the laugh is the only effect.
        Assert.Equal(Life.PersonPoints, own.Get<Life>()!.Left);

        SaveGame.Instance.getKoburasEquipment().uniform_KEY = "BOY_GYM";
        // The outfit is changed in the save record and then saved; the wait after it shows that
        // the others are told without a further step.
        SaveGame.Instance.autoSaveReturn();
        await Until(() => told.Any(static c => c.Name == "change clothes"));
        // Ann's own message goes back as if it were Ben's, which gives a well-formed record
        // without spelling out its format here.
        ben.Call(CallTarget.Others, "change clothes", told.First(static c => c.Name == "change clothes").Arguments.ToArray());
        await Until(() => seen.Get<Person>()!.Look.Outfit == "BOY_GYM");
        Assert.Equal(Life.PersonPoints, own.Get<Life>()!.Left);
        // A key shaped like a path must not be kept: the record falls back to the key that a new
        // EquippedKoburaTransfer has.
        ben.Call(CallTarget.Others, "change clothes", ["{\"uniformTexture_KEY\":\"../save\"}"]);
        await Until(() => seen.Get<Attire>()!.Record.uniformTexture_KEY == new EquippedKoburaTransfer().uniformTexture_KEY);

        ben.Leave();
        await Until(() => seen.IsDestroyed);
        Assert.False(own.IsDestroyed);

        // Puts Ann's latest extra bytes on Ben's avatar and compares the body layer's movement.
        // One call is not enough, since the state needs time to arrive, so it is meant to be
        // polled through Until.
        bool Mirrors(string movement)
        {
            ben.SetState(bens, bens.LatestState.Position, Quaternion.Identity, anns.LatestState.Extra);
            return seen.Get<Animator>()!.StateName(PersonController.Body) == movement;
        }
    }

    [Fact]
    public async Task A_visitor_gets_the_rooms_map_and_hour_and_reads_why_they_are_put_out()
    {
        var ben = await Rooms.Enter("Ben", LobbyVersion.Now);
        ben.Create(new RoomSettings("Ben's", 4) { Properties = new Dictionary<string, object?> { ["map"] = 2 } });
        await Until(() => ben.Room is not null);
        // With null for the scene, the room's own "map" property decides: Ben's 2 has to lead to
        // SCENE_GIRL_QZ_EMPTY.
        RoomVisit.Instance.Enter("Ben's", null, static why => Assert.Fail($"{why}"));
        await Until(() => Avatar.Own(World) is not null && ben.Players.Count == 2);
        Assert.Equal(AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY, World.ActiveScene.Name);

        // The hour is the server time in school hours minus "midnight". Setting "midnight" to the
        // present count minus 20 therefore makes it 20 o'clock, and the range allows for the time
        // that passes meanwhile.
        ben.ChangeRoom(new Dictionary<string, object?> { ["midnight"] = (ben.ServerSeconds / SchoolClock.SecondsPerHour) - 20d, ["weather"] = (int)WeatherKind.HeavyRain });
        await Until(static () => SchoolClock.Instance.Hour is > 19.8f and < 20.3f && Weather.Instance.Kind == WeatherKind.HeavyRain);
        // With "stands" the server time no longer counts and the hour is just minus "midnight", so
        // -9 gives 9 o'clock.
        ben.ChangeRoom(new Dictionary<string, object?> { ["midnight"] = -9d, ["stands"] = true });
        await Until(static () => SchoolClock.Instance.Hour is >= 9f and < 9.1f);
        ben.PutOut(ben.Players.Single(static p => p.Name == "Ann"));
        await Until(() => Client is null);
        await Until(() => Reasons.Of(RoomExit.PutOut).Equals(World.Interface.Find("notice")?.Data));
        await Until(AllStaticMemberVariable.isSTARTSCENELOADED);
    }

    [Fact]
    public async Task A_returning_host_leaves_the_rooms_hour_weather_and_sky_as_they_are()
    {
        string room = Rooms.NewRoomName();
        RoomVisit.Instance.Enter(room, AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY, static why => Assert.Fail($"{why}"));
        await Until(() => Avatar.Own(World) is not null && Client is { Room: not null });
        var ben = await Rooms.Enter("Ben", LobbyVersion.Now);
        ben.Join(room);
        await Until(() => ben.Room is not null);
        // Ann opened the room, so Ben becomes master only when she goes. He then sets an hour,
        // weather and sky that her game did not choose, and she is master again on her return,
        // when her own values could replace his.
        MapExit.Instance.GoToStartMenu();
        await Until(() => ben.IsMaster && AllStaticMemberVariable.isSTARTSCENELOADED());
        ben.ChangeRoom(new Dictionary<string, object?> { ["midnight"] = -15d, ["stands"] = true, ["weather"] = (int)WeatherKind.HeavyRain, ["world sky"] = "4 #FFFFFF" });
        await Until(() => ben.Room!.Properties.ContainsKey("world sky"));

        RoomVisit.Instance.Enter(room, null, static why => Assert.Fail($"{why}"));
        await Until(() => Client is { IsMaster: true } && World.First<WorldLook>()?.Sky == 4);
        // Gives a mistaken overwrite from Ann's game time to reach Ben before his copy is
        // compared.
        World.Run(3f);
        // Both sides count: Ann's clock shows 15 because "midnight" is -15 and the clock stands,
        // and Ben's copy below shows that she sent nothing over his values.
        Assert.Equal((15f, WeatherKind.HeavyRain), (SchoolClock.Instance.Hour, Weather.Instance.Kind));
        Assert.Equal((-15d, "4 #FFFFFF"), (ben.Room!.Properties["midnight"], ben.Room.Properties["world sky"]));
    }

    [Fact]
    public async Task Only_a_torch_and_the_right_password_lead_into_a_room_at_night()
    {
        var screens = World.Interface;
        screens.Open<RoomsMenu>();

        // The list may be empty, or still show the rooms that were just closed.
        await Until(() => (screens.Find("action") ?? screens.Find("rooms")) is not null);
        var ben = await Rooms.Enter("Ben", LobbyVersion.Now);
        ben.Create(new RoomSettings("Owls", 4) { Password = "abc", Properties = new Dictionary<string, object?> { ["map"] = 2, ["daytime"] = "Night" } });
        await Until(() => screens.Find("Owls") is not null);
        screens.Click("Owls");
        // Without a torch the click leads to a refusal and not to the password box.
        Assert.Null(screens.Find("room-password"));
        RoomRefusal? answer = null;
        // Joining through the client goes round the menu. Even with the right password the answer
        // is NoTorch, so the rule does not rest on the menu alone.
        RoomVisit.Instance.Client!.Join("Owls", "abc", a => answer = a);
        await Until(() => answer == RoomRefusal.NoTorch && screens.Find("no") is not null);

        screens.Click("no");
        screens.Screen<RoomsMenu>()!.Close();
        // Having the torch is a remembered quest entry. It is saved before the menu is opened
        // again, and the same room then asks for the password.
        QuestManager.Instance.Remember("MiyaneHas/Flashlight", true);
        QuestManager.Instance.saveStoryModeProgress();
        World.Run(1f);
        screens.Open<RoomsMenu>();
        ((Tabs)screens.Find("rooms-tabs")!).Index = 2;
        ((TextField)screens.Find("room-name")!).Text = "Owls";
        screens.Click("go-in");
        await Until(() => screens.Find("room-password") is not null);
        Try("abd");
        await Until(() => Reasons.Of(RoomRefusal.WrongPassword).Equals(screens.Find("notice")?.Data));
        // "abd" is one letter off, and Ben must still be alone in the room before the right word
        // is tried.
        Assert.Single(ben.Players);
        Try("abc");
        await Until(() => Avatar.Own(World) is not null && ben.Players.Count == 2);

        ben.Leave();
        await Until(() => Client!.IsMaster);
        // As master, Ann's game now writes the room's time of day. Noon has to come first: the
        // room was created as "Night", so waiting for night straight away would pass without any
        // change.
        SchoolClock.Instance.Set(12f);
        await Until(() => !IsNight());
        SchoolClock.Instance.Set(21f);
        await Until(IsNight);

        bool IsNight() => RoomKeys.Night.Equals(Client!.Room!.Properties[RoomKeys.TimeOfDay]);

        void Try(string password)
        {
            ((TextField)screens.Find("room-password")!).Text = password;
            screens.Click("yes");
        }
    }

    [Fact]
    public async Task A_listed_room_shows_no_telephone_number_as_its_difficulty()
    {
        World.Interface.Open<RoomsMenu>();
        var ben = await Rooms.Enter("Ben", LobbyVersion.Now);
        // The number fits an int but is far above what the list shows, so the label has to end in
        // 200 instead.
        ben.Create(new RoomSettings("Island", 4) { Properties = new Dictionary<string, object?> { ["map"] = 21, ["difficulty"] = 2125551234 } });
        await Until(() => World.Interface.Find("Island") is not null);
        Assert.Contains(World.Interface.Find("Island")!.Tree().OfType<Label>(), static l => l.Text.EndsWith("difficulty 200", StringComparison.Ordinal));
    }

    [Fact]
    public async Task A_listed_room_keeps_its_place_whoever_comes_or_goes()
    {
        var screens = World.Interface;
        screens.Open<RoomsMenu>();
        var (ben, cem, dan) = (await Rooms.Enter("Ben", LobbyVersion.Now), await Rooms.Enter("Cem", LobbyVersion.Now), await Rooms.Enter("Dan", LobbyVersion.Now));
        ben.Create(new RoomSettings("First", 4));
        await Until(() => screens.Find("First") is not null);
        // This room holds two, so Dan's joining fills it and disables its entry. Waiting for that
        // proves the list has taken in the new count before the order of the two entries is
        // compared.
        cem.Create(new RoomSettings("Second", 2));
        await Until(() => screens.Find("Second") is not null);
        dan.Join("Second");
        await Until(() => screens.Find("Second") is { Enabled: false });
        Assert.True(screens.Find("First")!.Area.Y < screens.Find("Second")!.Area.Y);
    }

    [Fact]
    public async Task The_host_closes_the_room_hides_somebody_and_puts_them_out()
    {
        RoomVisit.Instance.Enter("Host's", AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY, static why => Assert.Fail($"{why}"));
        await Until(() => Avatar.Own(World) is not null);
        var ben = await Rooms.Enter("Ben", LobbyVersion.Now);
        RoomExit? exit = null;
        ben.Exited += why => exit = why;
        ben.Join("Host's");
        await Until(() => ben.Room is not null);
        ben.CreateObject(AvatarTemplate.Name, new Vector3(2f, 0f, -40f), Quaternion.Identity);
        await Until(() => World.All<Avatar>().Count == 2);
        var seen = Avatar.Of(World, ben.Me!.Number)!.Object;
        var screens = World.Interface;
        screens.Open<PauseMenu>();
        screens.Click("players");
        screens.Click("hide Ben");
        await Until(() => seen.IsDestroyed);
        // The same button works both ways. The first click destroyed Ben's avatar, and the second
        // builds a new one, so seen has to be looked up again.
        screens.Click("hide Ben");
        await Until(() => World.All<Avatar>().Count == 2);
        seen = Avatar.Of(World, ben.Me!.Number)!.Object;
        // The room starts open, so this click closes it; Ben's copy of the room must show the
        // change.
        screens.Click("open");
        await Until(() => !ben.Room!.IsOpen);
        screens.Click("put out Ben");
        screens.Click("yes");
        await Until(() => exit == RoomExit.PutOut && seen.IsDestroyed);
    }

    [Fact]
    public async Task The_masters_game_moves_the_students_and_the_next_master_goes_on_with_them()
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 2;
        var ben = await Rooms.Enter("Ben", LobbyVersion.Now);
        ben.Create(new RoomSettings("School", 4) { Properties = new Dictionary<string, object?> { ["map"] = 3 } });
        await Until(() => ben.Room is not null);
        RoomVisit.Instance.Enter("School", null, static why => Assert.Fail($"{why}"));
        // Two students were asked for in the config, and the counts of student objects further
        // down rely on that number.
        await Until(() => World.All<Mind>().Count(static m => m.Object.Tag == AllStaticMemberVariable.Tag.RESPAWN) == 2);
        var student = World.All<Mind>().First(static m => m.Object.Tag == AllStaticMemberVariable.Tag.RESPAWN).Object;
        var place = student.Transform.Position;
        // Ben has no world of his own, so the test plays the host by hand. The student's name in
        // the object's data ties it to the student already standing in Ann's world, who then
        // follows its states.
        var bens = ben.CreateObject(StudentTemplate.Name, place + Vector3.UnitX, Quaternion.Identity, [student.Name], ofRoom: true)!;
        await Until(() => Vector3.Distance(student.Transform.Position, place + Vector3.UnitX) < 0.1f);
        ben.SetState(bens, place, Quaternion.Identity);
        await Until(() => Vector3.Distance(student.Transform.Position, place) < 0.1f && student.Get<Animator>()!.IsLed);

        // The odd line number must do no harm: the student still has to speak after the call that
        // follows.
        ben.Call(CallTarget.Others, "say line", [student.Name, 999]);
        ben.Call(CallTarget.Others, "say line", [student.Name, 1]);
        await Until(() => student.Get<Chirps>() is not null);

        // Ann's game moves a student who comes along with her, until the host's game takes the student over.
        student.Get<Mind>()!.ComeAlong(Avatar.Own(World)!.Object);
        // Ann's game announces that it moves the student by creating an object of its own with the
        // same name, and the student is no longer led from outside.
        await Until(() => ben.Objects.Values.Any(o => o.OwnerNumber == Client!.Me!.Number && student.Name.Equals(o.Data.FirstOrDefault())));
        Assert.False(student.Get<Animator>()!.IsLed);
        place = student.Transform.Position;
        ben.SetState(bens, place + Vector3.UnitX, Quaternion.Identity);
        ben.CreateObject(AvatarTemplate.Name, place, Quaternion.Identity);
        // This object is Ben's own and not the room's. It takes the student over: Ann's object for
        // the same name disappears, the student is led again, and she gets a notice.
        var again = ben.CreateObject(StudentTemplate.Name, place, Quaternion.Identity, [student.Name])!;
        await Until(() => student.Get<Animator>()!.IsLed && !ben.Objects.Values.Any(o => o.OwnerNumber == Client!.Me!.Number && student.Name.Equals(o.Data.FirstOrDefault())));
        await Until(() => $"\"{student.Name}\" is busy now".Equals(World.Interface.Find("notice")?.Data));
        ben.DestroyObject(again);
        ben.SetState(bens, place, Quaternion.Identity);

        ben.Leave();
        // Ann is master now. Her game moves the student itself, and there must be exactly one
        // object for each of the two students, with none missing or doubled.
        await Until(() => !student.Get<Animator>()!.IsLed && Client!.Objects.Values.Count(static o => o.Template == StudentTemplate.Name) == 2);
        // The new master goes on from the place in Ben's last state and does not set the student
        // down elsewhere.
        Assert.InRange(Vector3.Distance(student.Transform.Position, place), 0f, 1f);

        // Cleo joins instead of Ben, who opened the room and would become its master again.
        var cleo = await Rooms.Enter("Cleo", LobbyVersion.Now);
        cleo.Join("School");
        await Until(() => cleo.Objects.Values.Count(static o => o.Template == StudentTemplate.Name) == 2);
        await Until(() => cleo.Objects.Values.Any(o => student.Name.Equals(o.Data.FirstOrDefault()) && Vector3.Distance(o.LatestState.Position, student.Transform.Position) < 0.5f));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Students_sent_home_by_a_host_return_only_after_that_host_has_left(bool comesBack)
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 2;
        var usual = Rooms.Options.PlaceTimeout;
        Rooms.Options.PlaceTimeout = TimeSpan.FromSeconds(1);
        // Ben connects through this address, so cutting the cable silences him without a proper
        // leave.
        using var cable = new Cable(Rooms.Address);
        var ben = await Rooms.Enter("Ben", LobbyVersion.Now, cable.Address);
        string room = Rooms.NewRoomName();
        ben.Create(new RoomSettings(room, 4) { Properties = new Dictionary<string, object?> { ["map"] = 3 } });
        await Until(() => ben.Room is not null);
        // Ann joins as the second player, so Ben is the host whose call sends the students home.
        RoomVisit.Instance.Enter(room, null, static why => Assert.Fail($"{why}"));
        await Until(() => World.First<Residents>() is { IsMapFilled: true } && World.All<Mind>().Count > 0);
        ben.Call(CallTarget.Others, "send students home", [], buffered: true);
        await Until(() => World.All<Mind>().Count == 0);
        cable.IsCut = true;
        await Until(() => Client!.Players.Count == 1);
        SchoolClock.Instance.Set(12f);
        // Noon and ten more seconds would give students the chance to come back, but they must
        // stay away while the host is merely cut off.
        World.Run(10f);
        Assert.Empty(World.All<Mind>());
        cable.IsCut = !comesBack;
        // When Ben does not come back the count is already 1, so this wait passes at once.
        await Until(() => Client!.Players.Count == (comesBack ? 2 : 1));
        Rooms.Options.PlaceTimeout = usual;
        World.Run(130f, 0.05f);
        // One line covers both cases: if Ben came back there must still be no student, and if he
        // stayed away there must be at least one.
        Assert.Equal(comesBack, World.All<Mind>().Count == 0);
    }
}
