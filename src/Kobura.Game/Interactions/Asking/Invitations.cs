/*
 * Runs the player's side of a small protocol between two games. Ask checks and sends an Invite;
 * AwaitAnswer then opens the question for the asker and ReceiveQuestion for the other player, or
 * declines it. Answers travel as AnswerInvitation: OnAnswerSent handles them in the sender's game,
 * ReceiveReply in the other one, and each calls Start on a yes. Question holds the one open
 * question, _together the actions that are going on. Whether an action is still in _together when
 * it ends decides whether the other player is told.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Combat;
using Kobura.Game.Island;
using Kobura.Game.Minigames;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Game.Social;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

/// <summary>Questions between the player and others, and the actions that two players share after a yes.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Invitations : AvatarPart
{
    /// <summary>
    /// Taken off the asked player's time, so that a yes in the last moment still reaches the asker
    /// before the question runs out there.
    /// </summary>
    private const float AnswerTravelSeconds = 1.5f;

    private const float LeastReadingSeconds = 0.8f;

    /// <summary>
    /// Follows only the replies No and Unwelcome; after Busy, TooFar or NotAllowed the player may
    /// ask again at once.
    /// </summary>
    private const double RefusalPauseSeconds = 10;

    /// <summary>Before the shared action begins, a sitting player has to get up.</summary>
    private const float MostPreparationSeconds = 3.5f;

    private const float MostHeightRatio = 1.15f;

    /// <summary>
    /// The star stands for the key of the invitation, which Begin puts in; the menu actions below
    /// use the pattern and so serve all invitations.
    /// </summary>
    private const string AskedPage = "*_STAGE_1", AskingPage = "*_STAGE_2";

    /// <summary>
    /// The text is empty unless the other avatar is free for a question: none is open, the two
    /// share no action or ride, the player is at leisure and the other one is connected.
    /// </summary>
    [Listed]
    private static readonly Prompt NearbyPrompt = new(
        AllStaticMemberVariable.Tag.PLAYER,
        static (_, who) => who.Get<Avatar>() is { IsOwn: false } other && Own(who.World) is { Question: null } own && own.Together.All(t => t.Other != other)
            && !RidingAlong.AreRidingTogether(own.Object.Get<Avatar>()!, other)
            && own.IsAtLeisure && who.Get<NetView>()?.Owner is not { HasLostConnection: true } ? QuickScan?.Prompt ?? "Together" : "",
        static (_, who) =>
        {
            // A quick scan takes over both the text and the key press, so the list of actions
            // doesn't open meanwhile.
            if (QuickScan is { } scanning)
            {
                scanning.Scan(who);
            }
            else
            {
                Avatar.Own(GameState.World)?.Object.Get<Nearby>()?.ListFor(who.Get<Avatar>()!);
            }
        })
    {
        RangeMetres = 3.5f,
        MiddleHeightMetres = 1.1f,
        SecondLine = static who => who.Get<Avatar>()!.Name,
    };

    /// <summary>
    /// Holds only accords whose invitation has a SharedEngagement, since Start returns before
    /// adding others. Stop and Leave rely on that.
    /// </summary>
    private readonly List<Accord> _together = [];

    /// <summary>
    /// Filled by a "No" in the permission dialog. From then on such a question brings a notice
    /// instead of the dialog, until IsWelcome says yes.
    /// </summary>
    private readonly HashSet<Invitation> _refusedPermissions = [];

    // By account.
    private readonly Dictionary<long, double> _askAgainTimes = [];
    /// <summary>
    /// Counts up with each attempt to send, even one that World.Do turns down. Gaps do no harm, as
    /// numbers are only compared for equality.
    /// </summary>
    private int _lastQuestionNumber;
    private bool _isQuiet;

    /// <summary>
    /// Either the player's own question or somebody else's, as IsMine tells; null if none is open.
    /// </summary>
    public Accord? Question { get; private set; }

    internal static int ReachMetres => AllStaticMemberVariable.AISettings.PLAYERS_RANGE_MUST_BE();

    /// <summary>
    /// Counts only while there is a Question; afterwards the last value stays.
    /// </summary>
    public float SecondsLeft { get; private set; }

    public IReadOnlyList<Accord> Together => _together;

    private static Scanning? QuickScan => Avatar.Own(GameState.World)?.Object.Get<Scanning>() is { IsQuick: true } scanning ? scanning : null;

    private RoomsClient? Client => World.Room;

    /// <summary>
    /// A missing ToolBelt or Swordplay counts as nothing in hand and no fight.
    /// </summary>
    private bool IsAtLeisure =>
        World.First<GameField>()?.OwnRound is null && Object.Get<ToolBelt>()?.InHand is null && Object.Get<Swordplay>() is not { IsFighting: true };

    internal static Invitations? Own(World world) => Avatar.Own(world)?.Object.Get<Invitations>();

    /// <param name="option">Key of one of the invitation's options; empty if it has none.</param>
    public void Ask(Invitation what, Avatar who, string option = "")
    {
        // Question isn't set here but in AwaitAnswer, once the Invite is sent. The first check
        // that fails gives the message, and sending comes last, so a failed check uses up no
        // number.
        if (Question is not null)
        {
            Tell("One question at a time");
        }
        else if (World.Get<HouseRules>().WhyNot(Customs.Pairs) is { } refusal)
        {
            Tell(refusal);
        }
        else if (who.IsDestroyed || IsTooFar(who))
        {
            Tell("You are too far away from each other");
        }
        else if (what.NeedsSimilarHeight && !HasSimilarHeight(who))
        {
            Tell("One of you is too small for that");
        }
        else if (what.WhyNot(Object.Get<Avatar>()!, who, option) is { } why)
        {
            Tell(why);
        }
        else if (_together.Exists(t => t.Other == who && t.What == what && t.Option == option))
        {
            // The option counts, too: the same invitation with another option may be asked during
            // the action.
            Tell("You are at it already");
        }
        else if (!IsFree(what, who))
        {
            Tell("You are busy with something else");
        }
        else if (World.Time.RealNow < _askAgainTimes.GetValueOrDefault(who.Object.Get<NetView>()?.Owner?.Account ?? 0))
        {
            // Without a refusal the stored time is 0, so nobody has to wait.
            Tell($"Give \"{who.Name}\" a moment");
        }
        else if (!World.Do(new Invite(who.PlayerNumber, what.Key, option, ++_lastQuestionNumber)))
        {
            Tell("Wait a moment before you do that again");
        }
    }

    /// <summary>
    /// Goes over a copy, because ending an action takes it out of _together.
    /// </summary>
    public void Stop() => Array.ForEach(_together.ToArray(), Stop);

    public void Stop(Accord it)
    {
        if (_together.Contains(it))
        {
            // The accord stays in _together here, so that End finds it and sends Reply.Over. Leave
            // does the opposite.
            Engagements.End(it.What.SharedEngagement!);
        }
    }

    /// <summary>
    /// For the player who was thrown: the other game reads "You have thrown". Leave then ends the
    /// action without a second message.
    /// </summary>
    internal void EndAsThrown(Accord it)
    {
        Say(it, Reply.Thrown);
        Leave(it);
    }

    /// <summary>
    /// False without a room, as the number is then compared with null.
    /// </summary>
    internal bool IsFor(int player) => player == Client?.Me?.Number;

    internal void AwaitAnswer(Invite sent, Invitation what)
    {
        // The other player may have left while the question was sent; then none is opened.
        if (Avatar.Of(World, sent.Other) is not { } other)
        {
            return;
        }

        var it = new Accord(what, Object.Get<Avatar>()!, other, IsMine: true, sent.Option, sent.Number);
        // If a different question has opened meanwhile, the sent one isn't kept. A yes to it finds
        // no match in ReceiveReply and is answered with Reply.Over.
        if (Question is null)
        {
            Begin(it, AskingPage);
        }
        else if (Question is { IsMine: false } theirs && IsSameIdea(theirs, what, other))
        {
            // Both players asked for the same, and the other question was faster.
            if (other.PlayerNumber < it.Me.PlayerNumber)
            {
                // Both games must choose the same question, and the lower player number decides.
                // With players 3 and 7, the game of 7 says yes to the question of 3, while the
                // game of 3 puts its own in place of the other.
                Say(theirs, Reply.Yes);
            }
            else
            {
                Begin(it, AskingPage);
            }
        }
    }

    /// <summary>
    /// Checks run from what the player never gets to see to what they are told about. Every refusal
    /// is sent back, so that the asker needn't wait for the time to run out. Only a matching
    /// question from a higher number gets no reply, as that player's game gives way by itself.
    /// </summary>
    internal void ReceiveQuestion(Invite asked, Invitation what, Avatar asker)
    {
        var it = new Accord(what, Object.Get<Avatar>()!, asker, IsMine: false, asked.Option, asked.Number);
        if (Question is { IsMine: true } own && IsSameIdea(own, what, asker))
        {
            // Both players asked for the same. The question of the player with the lower number counts.
            if (asker.PlayerNumber < own.Me.PlayerNumber)
            {
                // Has to come before Say, because OnAnswerSent starts the action only if the
                // answer is about the current Question.
                Question = it;
                Say(it, Reply.Yes);
            }
        }
        else if (Prank.IsForbidden(asker.Object) || _isQuiet
            || World.Get<HouseRules>().WhyNot(Customs.Pairs) is not null || (what.NeedsSimilarHeight && !HasSimilarHeight(asker)))
        {
            // The player isn't told of this question; the asker has to wait ten seconds before the
            // next one.
            Decline(asker.PlayerNumber, asked.Number, Reply.Unwelcome);
        }
        else if (!what.IsWelcome(Object))
        {
            if (_refusedPermissions.Contains(what))
            {
                World.Interface.Notice(new Column
                {
                    Children = { new Label(what.Question(it.Name, it.Option)) { Bold = true }, new Label(what.PermissionText, Roles.Caption) { Wrap = true, Width = 380f } },
                });
                Decline(asker.PlayerNumber, asked.Number, Reply.Unwelcome);
                return;
            }

            // The permission dialog covers the game and takes the keys, so it doesn't open while the player writes.
            if (IsAtLeisure && World.Interface.WrittenField is null && World.Interface.Screen<QuestionDialog>() is null && !IsTooFar(asker))
            {
                var question = World.Interface.Ask(what.Question(it.Name, it.Option), what.PermissionText, "Allow it", () => what.Allow(Object), "No");
                (question.IsUnasked, question.OnNo) = (true, () => _refusedPermissions.Add(what));
            }

            // Sent whether or not the dialog opened. The question isn't kept until the player has
            // decided, so the asker has to ask again.
            Decline(asker.PlayerNumber, asked.Number, Reply.NotAllowed);
        }
        else if (IsTooFar(asker))
        {
            Decline(asker.PlayerNumber, asked.Number, Reply.TooFar);
        }
        else if (Question is not null || !IsFree(what, asker))
        {
            // Onlookers decide only about the message on this screen; the asker gets Reply.Busy in
            // any case.
            if (World.Get<Onlookers>().MayTell(it.OtherAccount))
            {
                Tell($"{it.Name} asked you for something, but you are busy");
            }

            Decline(asker.PlayerNumber, asked.Number, Reply.Busy);
        }
        else
        {
            Begin(it, AskedPage);
            // Of 20 seconds, 18.5 are left for the asked player.
            SecondsLeft -= AnswerTravelSeconds;
        }
    }

    /// <summary>
    /// Closes the question in the game that sent the answer. Decline sends no accord, so turning
    /// down a second asker leaves the open question alone.
    /// </summary>
    internal void OnAnswerSent(Accord? about, Reply word)
    {
        if (Question is { } it && it == about)
        {
            Forget();
            if (word == Reply.Yes)
            {
                Start(it);
            }
        }
    }

    /// <summary>
    /// Looks for the open question first, then for a running action. A yes that fits neither gets
    /// Reply.Over, since the sender's game has already begun the action.
    /// </summary>
    internal void ReceiveReply(int other, int number, Reply word)
    {
        // Each asker counts their own questions, so a number means something only together with
        // the player.
        if (Question is { } it && it.Other.PlayerNumber == other && it.Number == number)
        {
            if (!it.IsMine && word == Reply.Over)
            {
                Forget();
                Tell($"{it.Name} doesn't ask any more");
            }
            else if (it.IsMine && word == Reply.Yes && IsTooFar(it.Other))
            {
                Forget();
                Tell("You are too far away from each other");
                // The other game started the action when it sent the yes; this reply makes it
                // leave again.
                Say(it, Reply.TooFar);
            }
            else if (it.IsMine)
            {
                Forget();
                Tell(word switch
                {
                    Reply.Yes => $"{it.Name} says yes",
                    Reply.Busy => $"{it.Name} is busy now",
                    Reply.TooFar => "You are too far away from each other",
                    Reply.Unwelcome => $"{it.Name} doesn't want that",
                    Reply.NotAllowed => $"{it.Name} hasn't allowed that yet. Ask again in a moment",
                    _ => $"{it.Name} says no",
                });
                if (word == Reply.Yes)
                {
                    Start(it);
                }
                else if (word is Reply.No or Reply.Unwelcome)
                {
                    // Kept by account, so that leaving and coming back with another player number
                    // doesn't shorten the pause.
                    _askAgainTimes[it.OtherAccount] = World.Time.RealNow + RefusalPauseSeconds;
                }
            }
        }
        else if (_together.Find(t => t.Other.PlayerNumber == other && t.Number == number) is { } now)
        {
            if (word is Reply.Over or Reply.TooFar or Reply.Thrown)
            {
                Tell(word switch
                {
                    Reply.Over => $"{now.Name} has stopped",
                    Reply.Thrown => $"You have thrown {now.Name}",
                    _ => "You are too far away from each other",
                });
                // The other side has already ended it, so no reply goes back.
                Leave(now);
            }
        }
        else if (word == Reply.Yes)
        {
            // The yes came too late.
            Decline(other, number, Reply.Over);
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (Question is { } it)
        {
            SecondsLeft -= seconds;
            // Comes before the time check: when the other player or the connection is gone, there
            // is nobody to send Reply.Over to.
            if (WhyGone(it) is { } why)
            {
                Forget();
                Tell(why);
            }
            else if (SecondsLeft < 0f)
            {
                Forget();
                Tell(it.IsMine ? $"{it.Name} doesn't answer" : $"{it.Name} doesn't ask any more");
                // Only the asker's game announces the end; the asked player's clock runs out
                // earlier and just closes the page.
                if (it.IsMine)
                {
                    Say(it, Reply.Over);
                }
            }
        }

        // Handles one accord in a frame; further ones follow in the next frames.
        if (_together.Find(t => WhyGone(t) is not null) is { } now)
        {
            Tell(WhyGone(now)!);
            Leave(now);
        }

        if (_together.Find(t => t.What.NeedsSimilarHeight && !HasSimilarHeight(t.Other)) is { } unlike)
        {
            Tell("One of you is too small for that");
            // Sizes can change during an action. Both players are still there, so this one ends
            // with a message to the other.
            Stop(unlike);
        }
    }

    [MenuAction(AskedPage, "V4")]
    private void Accept()
    {
        // With 20 seconds to answer, the clock starts at 18.5 and has to fall below 17.7, so a
        // press within the first 0.8 seconds does nothing.
        if (Question is { IsMine: false } it && SecondsLeft < it.What.SecondsToAnswer - AnswerTravelSeconds - LeastReadingSeconds)
        {
            if (IsTooFar(it.Other))
            {
                Tell("You are too far away from each other");
            }

            // Either reply closes the question through OnAnswerSent, but only a yes starts the
            // action.
            Say(it, IsTooFar(it.Other) ? Reply.TooFar : Reply.Yes);
        }
    }

    [MenuAction(AskedPage, "V1")]
    private void Refuse() => Say(Question, Reply.No);

    [MenuAction(AskingPage, "V2")]
    private void Withdraw() => Say(Question, Reply.Over);

    /// <summary>
    /// While quiet, ReceiveQuestion answers Unwelcome. The player can still ask, and a question
    /// that matches their own open one still counts.
    /// </summary>
    [MenuAction("UTIL_LVL9", "V3")]
    private void ToggleQuiet()
    {
        _isQuiet = !_isQuiet;
        Tell(_isQuiet ? "Nobody can ask you for anything now" : "Others can ask you again");
    }

    /// <summary>
    /// An invitation with options becomes a row that opens a second list, whose options are read
    /// only then; the key of the chosen one goes to Ask.
    /// </summary>
    [MenuRows("PLAYER")]
    private IReadOnlyList<ActionRow> Rows(SceneObject who) =>
    [
        .. Doors.All<Invitation>().Select(what => what.Options is { } options
            ? ActionRow.To(what.Text, () => [.. options().Select(o => new ActionRow(o.Text, () => Ask(what, who.Get<Avatar>()!, o.Key), o.Icon))], what.Icon)
            : new ActionRow(what.Text, () => Ask(what, who.Get<Avatar>()!), what.Icon)),
    ];

    /// <summary>
    /// Passes the accord along, so that OnAnswerSent can close the question it belongs to; does
    /// nothing without one.
    /// </summary>
    private void Say(Accord? about, Reply word)
    {
        if (about is not null)
        {
            World.Do(new AnswerInvitation(about.Other.PlayerNumber, about.Number, (int)word) { About = about });
        }
    }

    private void Decline(int other, int number, Reply word) => World.Do(new AnswerInvitation(other, number, (int)word));

    private void Begin(Accord question, string page)
    {
        (Question, SecondsLeft) = (question, question.What.SecondsToAnswer);
        ActionMenu.Instance.disableForPairGame();
        ActionMenu.Instance.Enter(page, page.Replace("*", question.What.Key, StringComparison.Ordinal));
    }

    private void Forget()
    {
        Question = null;
        ActionMenu.Instance.enableAfterPairGame();
        ActionMenu.Instance.Enter(ActionMenu.Instance.HomePage);
    }

    /// <summary>
    /// Runs in both games: in one when the yes is sent, in the other when it arrives.
    /// </summary>
    private void Start(Accord it)
    {
        if (it.What.YesStatistic is { } counts)
        {
            QuessaStatistics.Instance.postWithPartner(counts, it.Other.Object.Get<NetView>()!.Id);
        }

        // Nothing is kept for an action that ends with the yes, so its Ends isn't called.
        if (it.What.SharedEngagement is not { } kind)
        {
            it.What.Begins(it);
            return;
        }

        // No message is needed: the other player's game changes to the new action, too.
        foreach (var before in _together.Where(t => t.Other == it.Other && (t.What.SharedEngagement!.Needs & kind.Needs) != 0).ToArray())
        {
            // Takes the accord out of _together, which is why the loop goes over a copy.
            Leave(before);
        }

        // Listed before it begins, because End and LimitDuration take a missing accord for one
        // that has ended.
        _together.Add(it);
        if (Engagements.Begin(kind with { With = it.Other.Object, Begins = () => it.What.Begins(it), Ends = End }))
        {
            StartRoutine(LimitDuration(it, kind));
        }
        else
        {
            // The other game may have begun, so it has to hear that nothing came of it here.
            _together.Remove(it);
            Say(it, Reply.Over);
        }

        void End()
        {
            // True only if the end began on this side. Leave removes the accord beforehand, so
            // this stays silent then, but Ends is called either way.
            if (_together.Remove(it))
            {
                // The other player doesn't know about the end yet.
                Say(it, Reply.Over);
            }

            it.What.Ends(it);
        }
    }

    private IEnumerable<Wait> LimitDuration(Accord it, Engagement kind)
    {
        // Waits until the action runs, has been dropped or 3.5 seconds are over. The limit of the
        // action counts only from then on, so getting up doesn't shorten it.
        double latest = World.Time.Now + MostPreparationSeconds;
        yield return Engine.Wait.Until(() => Engagements.Does(kind) || !_together.Contains(it) || World.Time.Now > latest);
        if (!Engagements.Does(kind) && _together.Remove(it))
        {
            Say(it, Reply.Over);
        }
        else if (float.IsFinite(it.What.MostSharedSeconds))
        {
            yield return Engine.Wait.Seconds(it.What.MostSharedSeconds);
            // The other game counts the same limit, so no message is needed. If the action has
            // ended meanwhile, this does nothing.
            Leave(it);
        }
    }

    /// <summary>Ends an action without sending <see cref="Reply.Over"/> to the other player.</summary>
    private void Leave(Accord it)
    {
        if (_together.Remove(it))
        {
            Engagements.End(it.What.SharedEngagement!);
        }
    }

    /// <summary>What the player already does together with <paramref name="other"/> doesn't count, as the new action can end it.</summary>
    private bool IsFree(Invitation what, Avatar other) =>
        _together.Exists(t => t.Other == other) ? !Engagements.Does(Engagements.Reading) : Engagements.CanFree((what.SharedEngagement?.Needs ?? Bars.None) | Bars.View);

    /// <summary>
    /// The cast drops the fraction: with a reach of 5, a distance of 5.9 is still near enough and
    /// 6.0 is too far.
    /// </summary>
    private bool IsTooFar(Avatar other) => (int)Vector3.Distance(other.Transform.Position, Transform.Position) > ReachMetres;

    private bool HasSimilarHeight(Avatar other)
    {
        float ratio = other.Transform.WorldScale.Y / Transform.WorldScale.Y;
        // Taking the larger of the ratio and its inverse gives both games the same result: 1.1
        // passes either way round, 1.2 doesn't.
        return MathF.Max(ratio, 1f / ratio) < MostHeightRatio;
    }

    /// <summary>
    /// Whether both players ask for the same, so that neither has to answer. This is never so if the invitation has options: a player who offers to
    /// carry another one doesn't want to be carried.
    /// </summary>
    private bool IsSameIdea(Accord question, Invitation what, Avatar who) =>
        question.What == what && question.Other == who && what.Options is null && !IsTooFar(who);

    /// <summary>
    /// Null while all is well. A destroyed avatar is sorted out first, so that the later cases
    /// don't ask it for its NetView.
    /// </summary>
    private string? WhyGone(Accord with) =>
        with.Other.IsDestroyed ? $"{with.Name} isn't here any more"
        : Client?.State != ConnectionState.Connected ? "You have lost the connection"
        : with.Other.Object.Get<NetView>()?.Owner is not { } other ? $"{with.Name} isn't here any more"
        : other.HasLostConnection ? $"{with.Name} has lost the connection"
        : null;
}
