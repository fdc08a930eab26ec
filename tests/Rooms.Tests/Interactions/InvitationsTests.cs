/*
 * Drives invitations from both ends: the player's own game runs in World, while Ben's requests and
 * answers are sent by the tests. OwnInvitations.Ask sends an invitation out, the inherited Ask
 * brings one in, and CallsToBen collects what the own game sends to him. The waits count the
 * entries of that list, so one additional call shifts the later counts and indexes of a test.
 * Until polls for results that cross the connection, whereas World.Run lets game time pass for
 * pauses and delays.
 */
using System.Numerics;
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game.Cards;
using Kobura.Game.Combat;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.GameTests.Multiplayer;
using Kobura.Protocol.Cards;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Interactions;

public sealed class InvitationsTests(RoomsFixture rooms) : GameWithInvitations(rooms)
{
    [Fact]
    public async Task An_accepted_invitation_begins_for_both_and_each_can_end_it()
    {
        await Meet();
        Own.Get<Growing>()!.Become(130);
        OwnInvitations.Ask(Kind("HUG"), BensAvatar);
        Assert.Contains("One of you is too small for that", ShownTexts);
        Own.Get<Growing>()!.Become(100);
        World.Interface.Click("V4");
        World.Interface.Click("V1");
        Assert.Contains(ActionMenu.Instance.Bar.List.Entries, static e => e.Text == "Ben");
        OwnInvitations.Ask(Kind("HUG"), BensAvatar);
        // Of the three hug requests so far just one may reach Ben: the first failed on size, and
        // this one comes while the second still waits for its answer.
        OwnInvitations.Ask(Kind("HUG"), BensAvatar);
        await Until(() => CallsToBen.Count == 1 && OwnInvitations.Question is not null);
        // A yes with another number comes first, and the right yes comes twice. The hug must still
        // begin, and end with a single Over.
        Answer(Reply.Yes, number: 99);
        Answer(Reply.Yes);
        Answer(Reply.Yes);
        await Until(() => Own.Get<Animator>()!.StateName() == "hug");
        Assert.Null(OwnInvitations.Question);

        // Measured in world time, so the speed of the test machine doesn't matter. Nobody ends the
        // hug: it runs out after one to three seconds, and the game tells Ben so with Over.
        double begun = World.Time.Now;
        await Until(() => OwnInvitations.Together.Count == 0);
        Assert.InRange(World.Time.Now - begun, 1d, 3d);
        Assert.Equal(Reply.Over, ReplyIn(Assert.Single(CallsToBen, static c => c.Name == "answer invitation")));

        await GoWith("HOLD_HANDS", 1);
        Move(new Vector3(4f, 0f, -40f));
        // Ben stands at x = 4, so x = 3.5 means that the own player has followed and stands half a
        // metre beside him.
        await Until(() => Vector3.Distance(Own.Transform.Position, new Vector3(3.5f, 0f, -40f)) < 0.1f);
        World.Interface.Click("CANCEL");
        // The fourth call is the one CANCEL causes. Before it came the hug's invitation, the hug's
        // Over and one call for joining hands.
        await Until(() => CallsToBen.Count == 4 && ReplyIn(CallsToBen[^1]) == Reply.Over);
        Assert.True(Own.Get<CharacterBody>()!.Enabled && Engagements.Of(Own).Can(Bars.Choices));
        World.Run(1f);
        Ask("HOLD_HANDS", 2);
        await Until(() => OwnInvitations.Question is not null);
        BensGame.Leave();
        await Until(() => OwnInvitations.Question is null);
        Assert.Equal("\"Ben\" isn't here any more", ShownTexts[^1]);
    }

    [Fact]
    public async Task Two_who_ask_each_other_the_same_from_afar_are_not_brought_together()
    {
        await Meet(isBensRoom: true);
        OwnInvitations.Ask(Kind("HOLD_HANDS"), BensAvatar);
        await Until(() => OwnInvitations.Question is not null && CallsToBen.Count == 1);
        Move(Own.Transform.Position + new Vector3(0f, 0f, 20f));
        await Until(() => Vector3.Distance(Own.Transform.Position, BensAvatar.Transform.Position) > 19f);
        // This request mirrors the one Ben hasn't answered yet. It may not count as his yes while
        // about 20 metres lie between the two, so the game answers TooFar.
        Ask("HOLD_HANDS", 1);
        await Until(() => CallsToBen.Count == 2);
        Assert.Equal(Reply.TooFar, ReplyIn(CallsToBen[1]));
        Assert.Empty(OwnInvitations.Together);
    }

    [Fact]
    public async Task What_opens_by_itself_takes_no_keys_from_a_player_who_is_typing()
    {
        await Meet();
        // Both replies are set before init runs, so that loading finds a battle that is being
        // played.
        Web.Replies["loadPVP"] = JsonSerializer.Serialize(new TCG_JSONPvP { battle_status = TCG_JSONPvP.Playing, isMine = true });
        Web.Replies["initPVPFull"] = JsonSerializer.Serialize(new TCG_JSONFull { status = "OK" });
        World.Interface.Click("chat");
        // The battle and the carry request below could each take the focus, so the field that has
        // it now is kept for comparison.
        var field = World.Interface.Focused;
        TCG_ManagerBattlePvPLoading.Instance.init("ABC");
        Ask("CARRY", "BACK", 1);
        await Until(() => CallsToBen.Count == 1);
        Assert.Equal(field, World.Interface.Focused);
        Assert.False(DialogueManager.Instance.StartConversation(DialogueManager.Instance.Conversations.First(), Own, Own));
        World.Interface.TellUnasked("News", "");
        Ask("HUG", 2);
        await Until(() => OwnInvitations.Question is not null);
        World.Run(6f);
        // A click on V1 declines a hug elsewhere in these tests, so if such a key got through, the
        // question checked below would be gone. Each key stays down for 0.1 seconds, so that the
        // world runs while it is pressed.
        foreach (var key in World.Input.Keys("MenuV4").Concat(World.Input.Keys("MenuV1")))
        {
            World.Input.Press(key);
            World.Run(0.1f);
            World.Input.Release(key);
        }

        World.Interface.Type("hello");
        Assert.Equal("hello", (World.Interface.Focused as TextField)?.Text);
        Assert.NotNull(OwnInvitations.Question);
        // Enter ends the typing, and the news that had to wait until then comes up.
        World.Interface.Press(Key.Enter);
        World.Run(0.1f);
        Assert.Equal("News", World.Interface.Screen<QuestionDialog>()?.Title);
    }

    [Fact]
    public async Task The_question_whether_others_may_carry_opens_only_when_they_are_near_and_the_hands_free()
    {
        await Meet();
        Move(Own.Transform.Position + new Vector3(0f, 0f, 30f));
        await Until(() => Vector3.Distance(Own.Transform.Position, BensAvatar.Transform.Position) > 25f);
        // All three requests are answered with NotAllowed; what differs is the screen they leave
        // behind. Neither at 30 metres nor with a borrowed tool may one open, so a single check
        // after the second request covers both.
        await Refused(1);
        Move(Own.Transform.Position + Vector3.UnitZ);
        await Until(() => Vector3.Distance(Own.Transform.Position, BensAvatar.Transform.Position) < 2f);
        Own.Get<ToolBelt>()!.Borrow(CarriedTool.All.First(static k => k.LentTemplate.Length > 0));
        await Refused(2);
        Assert.Null(World.Interface.Top);
        Own.Get<ToolBelt>()!.Take(null);
        await Refused(3);
        Assert.NotNull(World.Interface.Top);

        // The number is also the expected length of CallsToBen. It must therefore start at 1 and
        // rise by one, with one answer for each request.
        async Task Refused(int number)
        {
            Ask("CARRY", "BACK", number);
            await Until(() => CallsToBen.Count == number);
            Assert.Equal(Reply.NotAllowed, ReplyIn(CallsToBen[^1]));
        }
    }

    [Fact]
    public async Task Offering_to_carry_somebody_is_no_consent_to_be_carried()
    {
        await Meet(isBensRoom: true);
        OwnInvitations.Ask(Kind("CARRY"), BensAvatar, "BACK");
        await Until(() => OwnInvitations.Question is not null && CallsToBen.Count == 1);
        // Both offer to carry, so the two requests look alike, but neither player has agreed to be
        // carried. Taking the second as a yes would bring them together without consent.
        Ask("CARRY", "BACK", 1);
        await Until(() => CallsToBen.Count == 2);
        Assert.Equal(Reply.NotAllowed, ReplyIn(CallsToBen[1]));
        Assert.Empty(OwnInvitations.Together);
    }

    [Fact]
    public async Task The_host_can_forbid_invitations_for_the_whole_room()
    {
        await Meet();
        // Works in both directions: an incoming hug is answered with Unwelcome and opens no
        // question, and an outgoing one ends in a notice.
        World.Get<HouseRules>().ForbiddenByHost = Customs.Pairs;
        Ask("HUG", 1);
        await Until(() => CallsToBen.Count == 1);
        Assert.Equal((Reply.Unwelcome, (Accord?)null), (ReplyIn(CallsToBen[0]), OwnInvitations.Question));
        OwnInvitations.Ask(Kind("HUG"), BensAvatar);
        Assert.Contains("This room doesn't allow it", ShownTexts);
    }

    [Fact]
    public async Task Every_invitation_gets_an_answer_or_ends()
    {
        await Meet();

        // The numbers name invitations and needn't rise: this test uses 1, 2, 5, 6, 3 and 4 in
        // that order.
        Ask("HUG", 1);
        await Until(() => OwnInvitations.Question is not null);
        Ask("HIGH-FIVE", 2);
        await Until(() => CallsToBen.Count == 1);
        Assert.Equal((2, Reply.Busy), (CallsToBen[0].Arguments[1], ReplyIn(CallsToBen[0])));
        // Ben takes invitation 1 back, so the question closes without an answer. That is why the
        // next wait expects the second call and not the third.
        Say("answer invitation", 1, (int)Reply.Over);
        await Until(() => OwnInvitations.Question is null);

        // The game ignores invitations that come too fast.
        World.Run(2f);
        Ask("HUG", 5);
        await Until(() => OwnInvitations.Question is not null);
        // Going back is refused, because leaving the page that way would leave Ben without an
        // answer. V1 declines, and that leads back to the usual page.
        Assert.False(ActionMenu.Instance.GoBack());
        Assert.Equal("HUG_STAGE_1", ActionMenu.Instance.Page.Word);
        World.Interface.Click("V1");
        await Until(() => CallsToBen.Count == 2 && OwnInvitations.Question is null);
        Assert.Equal((Reply.No, ActionMenu.UsualPage), (ReplyIn(CallsToBen[1]), ActionMenu.Instance.Page.Key));

        // Players can turn invitations off.
        World.Run(2f);
        ActionMenu.Instance.Enter("UTIL_LVL9");
        World.Interface.Click("V3");
        Ask("HUG", 6);
        await Until(() => CallsToBen.Count == 3);
        Assert.Equal((Reply.Unwelcome, (Accord?)null), (ReplyIn(CallsToBen[2]), OwnInvitations.Question));
        World.Interface.Click("V3");

        Ask("HUG", 3);
        await Until(() => OwnInvitations.Question is not null);
        Move(new Vector3(30f, 0f, -40f));
        await Until(() => Vector3.Distance(Own.Transform.Position, BensAvatar.Transform.Position) > 12f);
        // Ben has gone more than 12 metres away since the question opened, so agreeing sends
        // TooFar instead of a yes. The distance counts at the moment of consent, not just when the
        // invitation arrives.
        Agree();
        await Until(() => CallsToBen.Count == 4 && OwnInvitations.Question is null);
        Assert.Equal(Reply.TooFar, ReplyIn(CallsToBen[3]));
        Move(new Vector3(2f, 0f, -40f));
        await Until(() => Vector3.Distance(Own.Transform.Position, BensAvatar.Transform.Position) < 8f);

        World.Run(2f);

        Ask("HOLD_HANDS", 4);
        await Until(() => OwnInvitations.Question is not null);
        Agree();
        await Until(() => OwnInvitations.Together.Count == 1);
        // A cut cable is no departure: it ends the holding of hands, but Ben's avatar stays.
        BensCable.IsCut = true;
        await Until(() => OwnInvitations.Together.Count == 0);
        Assert.Contains("\"Ben\" has lost the connection", ShownTexts);
        Assert.False(BensAvatar.IsDestroyed);
    }

    [Fact]
    public async Task After_a_no_the_player_must_wait_before_asking_again()
    {
        await Meet();
        OwnInvitations.Ask(Kind("HUG"), BensAvatar);
        await Until(() => CallsToBen.Count == 1 && OwnInvitations.Question is not null);
        // Busy is no refusal, and two seconds later Ben can be asked again. A No holds longer and
        // for other kinds too: the high five is stopped after 2 seconds and goes out after 30
        // more.
        Answer(Reply.Busy);
        await Until(() => OwnInvitations.Question is null);
        World.Run(2f);
        OwnInvitations.Ask(Kind("HUG"), BensAvatar);
        await Until(() => CallsToBen.Count == 2 && OwnInvitations.Question is not null);
        Answer(Reply.No);
        await Until(() => OwnInvitations.Question is null);
        World.Run(2f);
        OwnInvitations.Ask(Kind("HIGH-FIVE"), BensAvatar);
        Assert.Equal("Give \"Ben\" a moment", ShownTexts[^1]);
        World.Run(30f);
        OwnInvitations.Ask(Kind("HIGH-FIVE"), BensAvatar);
        await Until(() => CallsToBen.Count == 3);
    }

    [Fact]
    public async Task A_player_who_refused_to_be_carried_reads_next_time_where_to_allow_it()
    {
        await Meet();
        Ask("CARRY", "BACK", 1);
        await Until(() => CallsToBen.Count == 1);
        World.Run(1.1f);
        // This answers the game's own question about carrying, not Ben. The no is remembered: the
        // same request then gets Unwelcome instead of NotAllowed, and a notice shows the
        // PermissionText of the kind.
        Assert.True(World.Interface.Click("no"));
        Ask("CARRY", "BACK", 2);
        await Until(() => CallsToBen.Count == 2);
        Assert.Equal((Reply.NotAllowed, Reply.Unwelcome), (ReplyIn(CallsToBen[0]), ReplyIn(CallsToBen[1])));
        Assert.Contains(World.Interface.Find("notice")!.Tree(), static w => w is Label { Text: var text } && text == Kind("CARRY").PermissionText);
    }

    [Fact]
    public async Task A_late_yes_does_not_answer_a_newer_question()
    {
        await Meet();
        var (signatures, late) = (World.Get<RoomDeeds>().Signatures, new TaskCompletionSource<string?>());
        // Signing now waits for the late task, which holds the yes back until SetResult.
        // FetchPublicKey is taken over from the former signatures, so they have to be read before
        // they are replaced.
        World.Get<RoomDeeds>().Signatures = new DeedSignatures { Ask = (_, _) => late.Task, FetchPublicKey = signatures.FetchPublicKey };
        Ask("HIGH-FIVE", 1);
        await Until(() => OwnInvitations.Question is not null);

        // No speech bubble can cover the question.
        var screens = World.Interface.Screens.ToList();
        // FindIndex gives -1 for a missing screen, so the check also fails when no card is open.
        Assert.True(screens.FindIndex(static s => s is InvitationCard) > screens.FindIndex(static s => s is SpeechBubbles));
        Agree();

        Answer(Reply.Over, number: 1);
        await Until(() => OwnInvitations.Question is null);
        World.Run(2f);
        // The new question has the number 1 as well, so the number can't tell it from the high
        // five. If the held-back yes were accepted here, it would begin a friendship the player
        // hasn't agreed to.
        Ask("FRIENDSHIP", 1);
        await Until(() => OwnInvitations.Question is not null);
        late.SetResult(DeedToken("Ann", "answer invitation", $"{BensGame.Me!.Number}"));
        await Until(() => CallsToBen.Count == 1);
        World.Run(0.5f);
        Assert.Empty(OwnInvitations.Together);
    }
}
