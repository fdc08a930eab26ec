/*
 * Keeps the quest cards in the corner of the screen, the sign that points to the next target and
 * the notes on why a target can't be reached. Changes in QuestManager only mark the cards stale;
 * OnFrame then rebuilds them, lets OpenChangedCards decide which ones open, and runs their timers
 * in UpdateCards. OnLateFrame waits for a Wayfinder, places the sign with it and has UpdateNotes
 * run after its searches. The two paths meet in _isPersonUnderWay and _isQuestAtSchool, which
 * UpdateNotes sets and UpdateCards reads.
 */
using Kobura.Engine;
using Kobura.Game.Minigames;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Game.SmallAvatars;
using Kobura.Game.Story.Photos;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Story;

[PartOf(Home.Map)]
[Screen("quest-hud")]
public sealed partial class QuestHud : Screen, ICornerCard
{
    internal const string AllDoneText =
        "You have done all quests of the school and its town. Now play as you like: photograph sights, find places, or take the bus to the evening fair and win party games.";

    private const int MostCards = 3;

    private const float ReadingSeconds = 8f;

    private const float LeastStandingSeconds = 4f;

    private const float FadeSeconds = 0.25f;

    private static readonly (string Action, string Text)[] PhoneKey = [("Phone", "Take out the phone")];

    [Listed(Order = 100)]
    private static readonly KeyHints Hints = new(static avatar => avatar.World.Interface.Screen<QuestHud>() is { _hasQuestPhotosHere: true } ? PhoneKey : null);

    private bool _hasQuestPhotosHere;

    private bool _isPersonUnderWay;
    private bool _isStale = true;
    private bool _showsPad;
    private QuestHint? _visited;
    private Wayfinder? _way;

    // By title: the card's text when it was last made, and the seconds that it stays open.
    private readonly Dictionary<string, (string Words, float Left)> _cardStates = [];
    private string _top = "";
    private bool _hasWalked;

    private float _standingSeconds;

    private bool _isQuestAtSchool;
    /// <summary>
    /// Runs down only while the note is visible and is never refilled, so after eight seconds in
    /// total the note appears only when the player stands still.
    /// </summary>
    private float _awaySecondsLeft = ReadingSeconds;

    /// <summary>Whether this is the main map of the edition, where players do other things than quests.</summary>
    private bool IsEditionMap => Journey.To(World.ActiveScene.Name)?.IsMainMap() == true;

    public override ScreenKind Kind => ScreenKind.Hud;

    /// <summary>Whether the key for the list of quests works here.</summary>
    public bool HasQuests => Root.Visible && _corner.Visible && !IsEditionMap;

    /// <summary>Why the target of a quest can't be reached at night, and until when, if that is known; null if there is nothing to explain.</summary>
    public (string Why, string Until)? NightNotice =>
        _late.Visible || _lateForGuests.Visible ? (_late.Visible ? NightText : NightTextForGuests, _untilDawn.Visible ? _untilDawn.Text : "") : null;

    public Rect? SignArea => Root.Visible && _sign.Visible ? _sign.Covered : null;

    public Rect? Covered => Root.Visible && _corner.Visible ? _corner.Area : null;

    protected override void OnShown() => QuestManager.Instance.Changed += MarkStale;

    protected override void OnHidden() => QuestManager.Instance.Changed -= MarkStale;

    protected override void OnFrame(float seconds)
    {
        // A visit can lapse without a call of Changed, since Visited asks its condition at each
        // read, so it is compared in each frame.
        var visited = QuestManager.Instance.Visited;
        if (_isStale || visited != _visited || World.Input.UsesGamepad != _showsPad)
        {
            (_isStale, _visited, _showsPad) = (false, visited, World.Input.UsesGamepad);
            _way?.SearchAgain();
            var (followed, newest) = (QuestManager.Instance.Followed, QuestManager.Instance.NewestName);
            var scripts = DialogueManager.Instance.Lua.Scripts;
            // False sorts before true: the followed quest comes first, then the quests that aren't
            // blocked, and among equals the newest. Further offers follow at the end.
            IEnumerable<(string, string, string)> cards = IsEditionMap ? [] : QuestManager.Instance.FirstOffer is { } offered
                ? [(offered.Title, "", offered.Text)]
                : QuestManager.Instance.IsIdle && World.ActiveScene.Name == AllStaticMemberVariable.SCENE_GIRL_QZ ? [("All done", "", AllDoneText)]
                : QuestManager.Instance.Active.OrderBy(q => q != followed).ThenBy(QuestManager.Instance.IsBlocked)
                    .ThenBy(q => q.questName != newest).Select(q => (q.questNameDisplay, q.Progress(scripts), q.Hint(scripts).Text))
                    .Concat(OtherOffers().Select(static o => (o.Title, "", o.Text)));

            // The flag shows the way to the target of the first card.
            (string Title, string Count, string Text)[] all = [.. cards.Where(c => c.Item3 != visited?.Text)
                .Prepend((visited?.Title ?? "", "", visited?.Text ?? "")).Where(static c => c.Item3.Length > 0)];
            // Has to run before the call of Show, whose sorting looks up _cardStates by title and
            // would throw for a missing one.
            OpenChangedCards(all);
            // The first card keeps its place. Of the others, those with reading time left win the
            // two remaining places; the sort is stable, so equals keep their order.
            Show([.. all.Take(1), .. all.Skip(1).OrderByDescending(c => _cardStates[c.Title].Left > 0f).Take(MostCards - 1)], !IsEditionMap && IsDetour(visited));
        }

        bool isWhole = Interface.Screen<MapHud>() is { IsWhole: true };
        var round = World.First<GameField>()?.OwnRound;
        _corner.Visible = isWhole && round is null && (!Tale.Now.HasManyPlaces || Tale.Played is not null) && World.First<IslandMark>() is null;
        // The sign needs a visible Root too, so Root stays visible without the corner when the
        // visit has a TargetObject or the own round has a Goal.
        Root.Visible = _corner.Visible || (isWhole && (round is null ? visited?.TargetObject : round.Goal) is not null);
        if (_corner.Visible)
        {
            UpdateCards(seconds);
        }

        if (HasQuests && World.Input.WasPressed("Quests") && Interface.Top is null)
        {
            // With a gamepad, the sign for this button stands beside "Back to my quest", so the button does the same.
            if (_showsPad && IsDetour(visited))
            {
                QuestManager.Instance.EndVisit();
            }
            else
            {
                Interface.Open<QuestLog>();
            }
        }
    }

    private void OpenChangedCards((string Title, string Count, string Text)[] cards)
    {
        string top = cards.FirstOrDefault().Title ?? "";
        foreach (var (title, count, text) in cards)
        {
            var (words, left) = _cardStates.GetValueOrDefault(title, ("", 0f));
            // Progress from 3/7 to 4/7 changes the words and gives the card eight seconds again.
            // Before the first step only the top card opens this way; the others just store their
            // words, so they don't all open once the player walks.
            bool isNew = words != count + text && (_hasWalked || title == top);
            _cardStates[title] = (count + text, isNew || (title == top && top != _top) ? ReadingSeconds : left);
        }

        _top = top;
    }

    private void UpdateCards(float seconds)
    {
        bool walks = World.Input.Axis("Vertical") != 0f || World.Input.Axis("Horizontal") != 0f;
        _hasWalked |= walks;
        _standingSeconds = walks ? 0f : _standingSeconds + seconds;

        _list.Visible = _hasWalked || Interface.NoticesBottom == 0f;
        if (!_list.Visible)
        {
            // The timers stand still while the list is hidden, so no reading time is lost.
            return;
        }

        bool showsAll = _hasWalked && _standingSeconds > LeastStandingSeconds;
        // Only one card shows its text: the first with time left, or else the top one after four
        // seconds of standing. Only this card's time runs down below, so two new cards are read
        // one after the other, in 16 seconds.
        string open = _cards.Select(static c => c.Title).FirstOrDefault(t => _cardStates[t].Left > 0f, _standingSeconds > LeastStandingSeconds ? _top : "");
        _onTheWay.Visible = _isPersonUnderWay && open == _top;
        foreach (var (card, title, text) in _cards)
        {
            var (words, left) = _cardStates[title];
            _cardStates[title] = (words, title == open ? left - seconds : left);
            bool isOpen = showsAll || left > 0f;
            text.Visible = title == open;
            // A frame of 0.05 seconds moves the opacity by 0.05 / 0.25 = 0.2, so a card fades in
            // or out in five such frames. The top card doesn't fade.
            card.Opacity = title == _top ? 1f : Math.Clamp(card.Opacity + ((isOpen ? seconds : -seconds) / FadeSeconds), 0f, 1f);
            card.Visible = card.Opacity > 0f;
        }

        _away.Visible = _isQuestAtSchool && _hasWalked && (showsAll || _awaySecondsLeft > 0f);
        _awaySecondsLeft -= _away.Visible ? seconds : 0f;
    }

    protected override void OnLateFrame(float seconds)
    {
        // The Wayfinder may come later than this screen, so it is looked for until found. The
        // direct call of UpdateNotes covers a search that ended before the subscription.
        if (_way is null && World.First<Wayfinder>() is { } way)
        {
            _way = way;
            way.Searched += () => UpdateNotes(way);
            UpdateNotes(way);
        }

        if (_way is not null)
        {
            _sign.Show(_way, UIOptions.Instance.mainCamera1, seconds);
        }
    }

    internal static bool IsDetour(QuestHint? visited)
    {
        var quests = QuestManager.Instance;
        // Without a followed quest, going to one of the offers is the normal way on, and with
        // neither quest nor offer there is nothing to go back to; neither case counts as a detour.
        return visited is not null && (quests.Followed is not null || (quests.FirstOffer is not null && !quests.Offers.Contains(visited)));
    }

    private static IEnumerable<QuestHint> OtherOffers()
    {
        var (quests, scripts) = (QuestManager.Instance, DialogueManager.Instance.Lua.Scripts);
        return Tale.Now.HasManyPlaces ? quests.Offers.Where(static o => StoryAtlas.Instance.SceneOf(o.Target) is not null)
            : quests.Active.All(q => q.Hint(scripts).Target.Length == 0) ? quests.Offers.Take(1)
            : [];
    }

    private void UpdateNotes(Wayfinder way)
    {
        var next = QuestManager.Instance.NextStep;
        string name = next?.Target ?? "";
        _hasQuestPhotosHere = next?.ThingPrefix == PhotoSpot.NamePrefix
            ? PhotoArea.ScenesCountingFor(name).Contains(World.ActiveScene.Name)
            : way.Target is { } shown && shown.Name == name && (name.StartsWith(PhotoSpot.NamePrefix, StringComparison.Ordinal) || shown.Get<Photogenic>() is not null);
        _isPersonUnderWay = way.Target is { IsDestroyed: false, Tag: AllStaticMemberVariable.Tag.RESPAWN } who && who.Name == name && Appointment.IsOnTheWay(who);
        bool isSchool = World.ActiveScene.Name == AllStaticMemberVariable.SCENE_GIRL_QZ;
        bool leadsNowhere = name.Length > 0 && way.Target is null;
        // At most one of the two late texts shows, chosen by CanChoose. The time of dawn joins it
        // only in the school scene, so NightNotice gives an empty Until elsewhere.
        bool isLate = leadsNowhere && (isSchool || Tale.Now.HasManyPlaces) && !MissionManager.IsEgg(name) && SchoolClock.Instance.IsNight;
        (_late.Visible, _lateForGuests.Visible, _untilDawn.Visible) = (isLate && TimeChoice.CanChoose, isLate && !TimeChoice.CanChoose, isLate && isSchool);
        _isQuestAtSchool = leadsNowhere && !isSchool && !Tale.Now.HasManyPlaces && !IsEditionMap;
    }

    private void MarkStale() => _isStale = true;
}
