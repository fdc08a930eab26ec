/*
 * Sets up a room in which Ann's game meets Ben, and lets a test speak for Ben. Meet has to come
 * first: it creates Ben's connection, brings Ann into the room and puts Ben's avatar before her.
 * Ask, Answer and Say then send signed calls to Ann, Move sends Ben's place, and what Ann's game
 * calls in return gathers in CallsToBen. GoWith joins these steps into a whole invitation that
 * ends with Ben leading Ann.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.GameTests.Multiplayer;
using Kobura.Protocol.Rooms;
using Kobura.Server.Accounts;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;
using Xunit;

namespace Kobura.GameTests.Interactions;

/// <summary>Ann's whole game runs in a room. Ben has only a connection, through which he asks and answers.</summary>
public abstract class GameWithInvitations : GameInRoom
{
    protected GameWithInvitations(RoomsFixture rooms)
        : base(rooms)
    {
        MotionTextManager.Instance.Shown += ShownTexts.Add;
    }

    protected List<string> ShownTexts { get; } = [];

    /// <summary>Only calls about invitations.</summary>
    protected List<RemoteCall> CallsToBen { get; } = [];

    protected RoomsClient BensGame { get; private set; } = null!;

    protected Cable BensCable { get; private set; } = null!;

    protected SceneObject Own => Avatar.Own(World)!.Object;

    protected Invitations OwnInvitations => Own.Get<Invitations>()!;

    protected Avatar BensAvatar => Avatar.Of(World, BensGame.Me!.Number)!;

    /// <summary>
    /// Throws unless Ben moves exactly one avatar, so it can be used only after Meet.
    /// </summary>
    protected RoomObject BensObject => BensGame.Objects.Values.Single(static o => o is { IsMovedHere: true, Template: AvatarTemplate.Name });

    /// <summary>
    /// Four walls centred 3 m from the middle and 0.4 m thick leave 2.8 m free on each side. They
    /// are 6.4 m long so that the corners close, and a roof at 4 m shuts the top; there is no door.
    /// </summary>
    protected void BuildClosedRoom(Vector3 middle)
    {
        foreach (var (at, size) in new (Vector3, Vector3)[]
        {
            (new(3f, 2f, 0f), new(0.4f, 4f, 6.4f)), (new(-3f, 2f, 0f), new(0.4f, 4f, 6.4f)),
            (new(0f, 2f, 3f), new(6.4f, 4f, 0.4f)), (new(0f, 2f, -3f), new(6.4f, 4f, 0.4f)),
            (new(0f, 4f, 0f), new(6.4f, 0.4f, 6.4f)),
        })
        {
            Wall(middle + at, size);
        }
    }

    protected void Wall(Vector3 middle, Vector3 size)
    {
        var wall = World.Create("Wall");
        wall.Transform.Position = middle;
        wall.Add<BoxCollider>(c => c.Size = size);
    }

    protected async Task Meet(bool isBensRoom = false)
    {
        var key = Rooms.Service<SigningKey>();
        // Ann's requests are signed by the test, and her game checks signatures with the test
        // server's own key. This must be in place before she enters the room.
        World.Get<RoomDeeds>().Signatures = new DeedSignatures
        {
            Ask = (deed, target) => Task.FromResult<string?>(DeedToken("Ann", deed, target)),
            FetchPublicKey = () => Task.FromResult<string?>(key.PublicKey),
        };
        string room = Rooms.NewRoomName();
        BensCable = new Cable(Rooms.Address);
        BensGame = await Rooms.Enter("Ben", LobbyVersion.Now, BensCable.Address);
        // The part "invit" matches both "invite" and "answer invitation". Listening starts before
        // Ben is in a room, so no early call is missed.
        BensGame.Called += c => CallsToBen.AddRange(c.Name.Contains("invit", StringComparison.Ordinal) ? [c] : []);
        if (isBensRoom)
        {
            BensGame.Create(new RoomSettings(room, 4) { Properties = new Dictionary<string, object?> { [RoomKeys.Map] = 2 } });
            await Rooms.Until(() => BensGame.Room is not null);
        }

        RoomVisit.Instance.Enter(room, AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY, static why => Assert.Fail($"{why}"));
        // Ben is placed relative to Ann's avatar, so it must exist first.
        await Until(() => Avatar.Own(World) is not null);
        await Come(room);
    }

    private async Task Come(string room)
    {
        if (BensGame.Room is null)
        {
            BensGame.Join(room);
            await Until(() => BensGame.Room is not null);
        }

        // Forward has length 1, so Ben appears one metre in front of Ann.
        BensGame.CreateObject(AvatarTemplate.Name, Own.Transform.Position + Own.Transform.Forward, Quaternion.Identity);
        await Until(() => World.All<Avatar>().Count == 2);
    }

    protected static Invitation Kind(string key) => Doors.All<Invitation>().Single(i => i.Key == key);

    /// <summary>The game ignores the first yes, because the player can't have read the question yet.</summary>
    protected void Agree()
    {
        World.Interface.Click("V4");
        World.Run(0.2f);
        Assert.NotNull(OwnInvitations.Question);
        // The second click comes 0.9 seconds after the first, late enough to count.
        World.Run(0.7f);
        World.Interface.Click("V4");
    }

    protected static Reply ReplyIn(RemoteCall answer) => (Reply)(int)answer.Arguments[2]!;

    protected Task GoWith(string what, int number) => GoWith(what, "", number);

    /// <summary>
    /// The number is Ben's own count of his invitations and goes up with each one he sends, refused
    /// ones included.
    /// </summary>
    protected async Task GoWith(string what, string option, int number)
    {
        Ask(what, option, number);
        await Until(() => OwnInvitations.Question is not null);
        Agree();
        await Until(() => Own.Get<Companion>()!.Leader == BensAvatar);
    }

    protected void Ask(string what, int number) => Ask(what, "", number);

    protected void Ask(string what, string option, int number) => Say("invite", what, option, number);

    /// <param name="number">Number of the invitation; null for the last one that Ben has received.</param>
    protected void Answer(Reply word, int? number = null) =>
        Say("answer invitation", number ?? CallsToBen.Last(static c => c.Name == "invite").Arguments[3], (int)word);

    /// <summary>
    /// Ann's number goes first and the token last. An invitation is thus Ann, what, option, number,
    /// token, with its number at index 3; an answer is Ann, number, word, token, with the word at
    /// index 2, where ReplyIn reads it.
    /// </summary>
    protected void Say(string deed, params object?[] arguments)
    {
        int ann = BensGame.Players.Single(static p => p.Name == "Ann").Number;
        BensGame.Call(CallTarget.Player(ann), deed, [ann, .. arguments, DeedToken("Ben", deed, $"{ann}")]);
    }

    /// <summary>
    /// Changes only what Ben's client sends; BensAvatar follows later, so tests that depend on his
    /// place wait for it.
    /// </summary>
    protected void Move(Vector3 to, float yaw = 0f) => BensGame.SetState(BensObject, to, Angles.ToRotation(0f, yaw, 0f));
}
