/*
 * Switches between no glasses, pink and blue ones, each with its own colour filter and sound and
 * with labels over the objects of one tag. The key leads to moveNextScouter, which picks the next
 * pair and calls ShowGlasses. While a pair is worn, OnFrame calls ShowGlasses again every half
 * second, so that new objects get labels too.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

/// <summary>Coloured glasses that show the names of people, or where things are hidden.</summary>
[PartOf(Home.View)]
public sealed class ScouterColorManager : Component
{
    private const string BlueQuest = "MarvostsUtility/Blue Scouter";

    private const float UpdateSeconds = 0.5f;

    /// <summary>
    /// The position in this array is the value of _wornIndex, and index 0 must remain the entry
    /// without glasses.
    /// </summary>
    private static readonly Glasses[] GlassesInOrder =
    [
        new(ColorFilter.None, "", 0f, static a => a.playAudioScouterOff()),
        new(ColorFilter.None with { Tint = Color.FromHex("#FFD3EA"), Edge = 0.25f }, AllStaticMemberVariable.Tag.RESPAWN, 1.62f, static a => a.playAudioScouterOn()),
        new(ColorFilter.None with { Tint = Color.FromHex("#C4DCFF"), Edge = 0.25f }, AllStaticMemberVariable.Tag.INFORMATION_ITEM, 0.6f, static a => a.playAudioScouterOn2()),
    ];

    private readonly List<SceneObject> _labels = [];
    private int _wornIndex;
    private float _secondsUntilUpdate;

    public static bool scouterBlueIsActivatedorAccomplished() => QuestManager.Instance.getQuestState(BlueQuest) is QuestState.active or QuestState.success;

    public void moveNextScouter()
    {
        // With the blue quest active or done, the order is 0, 1, 2, 0; otherwise it is 0, 1, 0.
        _wornIndex = _wornIndex == 0 ? 1 : _wornIndex == 1 && scouterBlueIsActivatedorAccomplished() ? 2 : 0;
        GlassesInOrder[_wornIndex].Sound(AudioManagerArchive.Instance);
        ShowGlasses();
    }

    protected override void OnFrame(float seconds)
    {
        if (World.Input.WasPressed("Scouter") && Engagements.OwnCan(Bars.View))
        {
            moveNextScouter();
        }

        _secondsUntilUpdate -= seconds;
        if (_wornIndex > 0 && _secondsUntilUpdate <= 0f)
        {
            ShowGlasses();
        }
    }

    protected override void OnDestroy()
    {
        // Taking the glasses off removes the labels, which hang on other objects, and applies the
        // player's settings again. No sound is played here.
        _wornIndex = 0;
        ShowGlasses();
    }

    private void ShowGlasses()
    {
        // A change of glasses also restarts the wait, so the regular update doesn't follow right
        // after it.
        _secondsUntilUpdate = UpdateSeconds;
        if (_wornIndex == 0)
        {
            _labels.ForEach(static l => l.Destroy());
            _labels.Clear();
            GameSettings.Apply(World, SaveGame.Instance.newJSON.jsonConfig);
            return;
        }

        var glasses = GlassesInOrder[_wornIndex];
        World.Get<Graphics>().Filter = glasses.Filter;
        // Labels can disappear together with the objects they hang on, so those are dropped before
        // the others are compared.
        _labels.RemoveAll(l => l.IsDestroyed);
        foreach (var label in _labels.Where(l => l.Parent?.Tag != glasses.Tag))
        {
            label.Destroy();
        }

        // Objects that already have a label are skipped; otherwise each update would put another
        // one on top.
        foreach (var it in World.FindAllTagged(glasses.Tag).Where(o => _labels.TrueForAll(l => l.Parent != o)))
        {
            var label = it.AddChild("Scouter", new Vector3(0f, glasses.LabelHeightMetres, 0f));
            bool isKnown = Discovery.IsKnown(it.Name);
            label.Add<TextLabel>(t => (t.Text, t.LetterMetres, t.Color) = it.Tag == AllStaticMemberVariable.Tag.INFORMATION_ITEM
                ? (isKnown ? "!" : "?", 0.3f, isKnown ? Palette.Leaf : Color.White)
                : (it.Name, 0.13f, Color.White));
            _labels.Add(label);
        }
    }

    private sealed record Glasses(ColorFilter Filter, string Tag, float LabelHeightMetres, Action<AudioManagerArchive> Sound);
}
