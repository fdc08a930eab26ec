/*
 * Runs the egg hunt from placing to reward. OnStart takes over the eggs found on earlier visits,
 * and PlaceEggs then spawns the others and counts them per kind. Taking an egg calls Find, which
 * records it, asks for the dragon once the kind is complete, saves, and starts TellCount for the
 * messages. An egg is known by the text of its row in the table, both in _found and in the save,
 * so a changed row counts as a new egg.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Protocol.Texts;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Rides;

/// <summary>The hunt for dragon eggs. Each player has eggs of their own.</summary>
[PartOf(Home.Map)]
public sealed class MissionManager : Component
{
    internal const string EggTag = "DRAGON_EGG";
    private const string NameEnding = " dragon egg";

    private const float CountDelaySeconds = 1.5f;

    [Listed]
    private static readonly Prompt Take = new(EggTag, static (_, _) => "Take the dragon egg", static (_, egg) => egg.World.First<MissionManager>()?.Find(egg))
    {
        RangeMetres = 1.73f, MiddleHeightMetres = 0.2f, CostBonus = 3.5f,
    };

    private readonly Dictionary<string, int> _eggCounts = [];

    // The placed eggs, each with its row in the table.
    private readonly Dictionary<SceneObject, string> _eggs = [];
    /// <summary>
    /// Also keeps the eggs of kinds completed during this visit, which the saved list drops.
    /// </summary>
    private readonly List<string> _found = [];

    private static List<string> FoundOfIncompleteKinds => SaveGame.Instance.newJSON.jsonPossession.eggsForNextVisit;

    public static bool IsEgg(string name) => name.EndsWith(NameEnding, StringComparison.Ordinal);

    /// <summary>
    /// An egg's kind is its first word, in its name as in its row: "Black dragon egg" gives
    /// "Black".
    /// </summary>
    public int Found(string kind) => _found.Count(e => KindOf(e) == kind);

    protected override void OnStart()
    {
        if (EditionHas.DragonEggs && AllStaticMemberVariable.isThisSceneLoaded(AllStaticMemberVariable.SCENE_GIRL_QZ))
        {
            _found.AddRange(FoundOfIncompleteKinds);
            StartRoutine(PlaceEggs());
        }
    }

    /// <param name="egg">The egg's name or its row in the table.</param>
    private static string KindOf(string egg) => egg.Split(' ')[0];

    private void Find(SceneObject egg)
    {
        string kind = KindOf(egg.Name);
        AudioManagerArchive.Instance.playAudioSucess();
        MotionTextManager.Instance.instentiateTextWithMotion2D($"Found: {TranslationManager.Instance.Translate(kind + NameEnding)}");
        _found.Add(_eggs[egg]);
        FoundOfIncompleteKinds.Add(_eggs[egg]);
        egg.Destroy();
        QuestManager.Instance.Changed?.Invoke();
        // _found already holds the new egg here, and _eggCounts includes eggs found earlier, so
        // both sides count alike.
        if (Found(kind) == _eggCounts[kind])
        {
            // The saved rows are no longer needed: once the unlock is sent, DragonEggs.Has answers
            // for this kind and PlaceEggs skips it.
            FoundOfIncompleteKinds.RemoveAll(e => KindOf(e) == kind);
            DragonEggs.SendUnlock(kind);
        }

        // Saves after both changes to the list, so that the save never holds a state between them.
        SaveGame.Instance.autoSaveReturn();
        // Hands over the count as it is now; another egg may be found before the message appears.
        StartRoutine(TellCount(kind, Found(kind)));
    }

    private IEnumerable<Wait> TellCount(string kind, int found)
    {
        yield return Wait.Seconds(CountDelaySeconds);
        string eggs = TranslationManager.Instance.Translate(kind);
        if (found < _eggCounts[kind])
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D($"{eggs} Eggs Found {found}/{_eggCounts[kind]}");
            // Explains the goal only after the very first egg of any kind.
            if (_found.Count == 1)
            {
                yield return Wait.Seconds(CountDelaySeconds);
                MotionTextManager.Instance.instentiateTextWithMotion2D("Who has all of one colour can ride a dragon");
            }

            yield break;
        }

        AudioManagerArchive.Instance.playAudioSucess();
        MotionTextManager.Instance.instentiateTextWithMotion2D($"Congratulations - All {eggs} Eggs Found");
        LeadToStable();
    }

    /// <summary>
    /// Points the player to the nearest stable; does nothing without an avatar or a stable.
    /// </summary>
    private void LeadToStable()
    {
        if (Avatar.Own(World)?.Object is { } player && World.Live<Stable>().MinBy(s => Vector3.Distance(s.Transform.Position, player.Transform.Position)) is { } stable)
        {
            var way = new QuestHint("Your dragon waits at the stable. Call it there!", "") { Title = "Dragon", TargetObject = stable.Object };
            // The condition holds until the player has called a dragon, or until the player or
            // this component is gone.
            QuestManager.Instance.Visit(way, () => !IsDestroyed && !player.IsDestroyed && player.Get<RideCaller>()?.Called(isPushed: false)?.Get<Dragon>() is null);
        }
    }

    private IEnumerable<Wait> PlaceEggs()
    {
        var ground = World.Get<Navigation>();
        // NearestPoint needs the finished navigation.
        yield return Wait.Until(() => ground.IsReady);
        foreach (var row in TextTable.Read("dragon-eggs").Rows.Where(static r => !DragonEggs.Has(r[0])))
        {
            // The table writes numbers with a point, whatever the computer's language.
            float Number(int cell) => float.Parse(row[cell], CultureInfo.InvariantCulture);
            // A row with no walkable place within 3 m is neither counted nor placed, so it can't
            // keep a kind from being completed.
            if (ground.NearestPoint(new Vector3(Number(1), Number(2), Number(3)), out var place, 3f))
            {
                // Counts eggs found earlier too. With 2 of 5 found before, 3 are spawned but the
                // total stays 5.
                _eggCounts[row[0]] = _eggCounts.GetValueOrDefault(row[0]) + 1;
                if (!_found.Contains(row.Text))
                {
                    // The angle comes from the egg's x position, so it is the same on each visit.
                    var egg = World.Spawn(DragonEggModels.Of(row[0]), place, Angles.ToRotation(0f, Number(1) * 31f, 0f));
                    (egg.Name, egg.Tag, _eggs[egg]) = (row[0] + NameEnding, EggTag, row.Text);
                }
            }

            // One row a frame, so that the eggs don't all spawn in the same one.
            yield return Wait.Frame;
        }
    }
}
