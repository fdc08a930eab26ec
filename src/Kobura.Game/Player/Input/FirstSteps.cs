/*
 * Teaches the basic keys and closes itself for good once they are learned. Offer opens the screen
 * if the save game doesn't yet say that the player knows the keys. OnFrame then notes which
 * lessons were tried, lets ShowNext choose the visible rows and, when nothing is left to learn,
 * fades out, saves and closes. Lessons are known by their position in Lessons, which also indexes
 * the rows, keys, ticks and praise times.
 */
using Kobura.Engine;
using Kobura.Game.Story;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

/// <summary>Shows new players the keys, a few at a time. A lesson disappears after the player has tried its keys.</summary>
[Screen("first-steps")]
public sealed partial class FirstSteps : Screen
{
    private const float FadeSeconds = 0.8f;

    private const float PraiseSeconds = 0.9f;

    private const int MostShownLessons = 2;

    // Positions of some lessons in the list below.
    private const int Walking = 0;
    private const int Looking = 1;

    private const int Quests = 5;
    private const int Phone = 6;

    /// <summary>
    /// Add new lessons at the end and put their positions into Sequence. One inserted earlier would
    /// shift the constants above and give saved progress another meaning.
    /// </summary>
    private static readonly (string Text, string[] Actions)[] Lessons =
    [
        ("Walk", ["WalkAhead", "WalkLeft", "WalkBack", "WalkRight"]),
        ("Look around", ["TurnView"]),
        ("Run", ["Run"]),
        ("Jump", ["Jump"]),
        ("Sit, open, talk", ["Use"]),
        ("Quests", ["Quests"]),
        ("Take out the phone", ["Phone"]),
        ("See with your own eyes", ["OwnEyes"]),
    ];

    // Order of the lessons on the screen, by their positions in the list above. Save games store these positions, too.
    private static readonly int[] Sequence = [Walking, Looking, 4, 2, 7, Quests, 6, 3];

    private readonly List<int> _learned = SaveGame.Instance.newJSON.jsonConfig.learned.triedKeys;
    private readonly float[] _praiseSecondsLeft = new float[Lessons.Length];
    /// <summary>
    /// Twice the fade time: for the first 0.8 seconds the clamped opacity stays at 1, then it
    /// falls, for example to 0.5 with 0.4 seconds left.
    /// </summary>
    private float _left = FadeSeconds * 2f;
    private bool _showsPad, _showsLookKeys;

    public override ScreenKind Kind => ScreenKind.Hud;

    public static void Offer(World world)
    {
        if (!SaveGame.Instance.newJSON.jsonConfig.learned.knowsTheKeys)
        {
            world.Interface.Open<FirstSteps>();
        }
    }

    protected override void OnFrame(float seconds)
    {
        // The phone and the list of quests hide this screen, so the loop below can't notice their keys.
        if (!_learned.Contains(Phone) && Interface.Screen<MapHud>() is { Mode: HudMode.Phone })
        {
            Learn(Phone);
        }

        if (!_learned.Contains(Quests) && Interface.Screen<QuestLog>() is not null)
        {
            Learn(Quests);
        }

        Root.Visible = Interface.Screen<MapHud>() is { IsWhole: true } && Interface.Top is null && Engagements.OwnCan(Bars.Posture | Bars.Walking);
        // While hidden, the screen counts no keys from the loop below, and the times for praise
        // and fading stand still.
        if (!Root.Visible)
        {
            return;
        }

        if (_showsPad != World.Input.UsesGamepad || _showsLookKeys != NamesLookKeys)
        {
            NameKeys();
        }

        for (int i = 0; i < Lessons.Length; i++)
        {
            if (!_learned.Contains(i) && HasDone(i))
            {
                Learn(i);
            }

            _praiseSecondsLeft[i] -= seconds;
        }

        ShowNext();

        // Runs down only while all lessons count as learned. If a first quest arrives during the
        // fade, IsLearned turns false for that lesson and the countdown stops where it is.
        _left -= Sequence.All(IsLearned) ? seconds : 0f;
        Root.Opacity = Math.Clamp(_left / FadeSeconds, 0f, 1f);
        if (_left <= 0f)
        {
            SaveGame.Instance.newJSON.jsonConfig.learned.knowsTheKeys = true;
            SaveGame.Instance.autoSaveReturn();
            Close();
        }
    }

    private void Learn(int lesson)
    {
        _learned.Add(lesson);
        // Praise needs a visible row. A lesson learned out of sight gets no time and so doesn't
        // appear afterwards.
        _praiseSecondsLeft[lesson] = _rows[lesson].Visible ? PraiseSeconds : 0f;
        Tick(lesson);
    }

    private void ShowNext()
    {
        int shown = 0;
        var named = Avatar.Own(World)?.Object is { } player ? KeyHints.Of(player) : [];
        foreach (int i in Sequence)
        {
            // A praised row still takes one of the two places. After the first step, "Walk" stays
            // ticked for 0.9 seconds, and only then does the next lesson in Sequence move up. Rows
            // without key badges, or whose action KeyHints already names, are passed over and take
            // no place.
            _rows[i].Visible = shown < MostShownLessons && _keys[i].Children.Count > 0
                && !named.Any(h => Lessons[i].Actions.Contains(h.Action)) && (!IsLearned(i) || _praiseSecondsLeft[i] > 0f);
            shown += _rows[i].Visible ? 1 : 0;
        }
    }

    private bool NamesLookKeys => !World.Input.HasUsedMouse;

    /// <summary>
    /// Also true for lessons that can't be taught now: quests while there are none, and actions
    /// without a key badge. These aren't stored, so they can become due again.
    /// </summary>
    private bool IsLearned(int lesson) => _learned.Contains(lesson) || (lesson == Quests && Interface.Screen<QuestHud>() is not { HasQuests: true })
        || _keys[lesson].Children.Count == 0;

    private bool HasDone(int lesson)
    {
        var input = World.Input;
        return lesson switch
        {
            Walking => input.Axis("Vertical") != 0f || input.Axis("Horizontal") != 0f,
            Looking => input.Axis("Look.X") != 0f || input.Dragged("TurnView").X != 0f,
            _ => input.WasPressed(Lessons[lesson].Actions[0]),
        };
    }
}
