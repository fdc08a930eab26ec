/*
 * Lets the player pick a day of the story, start it or play the prologue, with a stage behind the
 * menu that shows the chosen day. MysteryBook holds the progress: showing the menu subscribes to
 * its Changed event and then asks it to load, and Refresh redraws days and stage on each change.
 * Starting a day passes through Enter, directly or after the prologue, which sets the day in the
 * book before the scene loads.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Protocol.Mysteries;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Mysteries;

/// <summary>The menu of the mysteries, in which the player chooses a day and sees its quests.</summary>
[Screen("mysteries")]
public sealed partial class QVRStoryModeManager : SideMenu
{
    [Listed(Order = 5)]
    private static readonly PauseRow PauseMenuButton = new(static pause => new Button("To the next day", GoOn, Roles.Primary, "forward")
    {
        Name = "next-day",
        Visible = pause.World.ActiveScene.Name == QuessaQvrRemake.Name && Book.FirstUnsolvedDay > Book.Day,
    });

    /// <summary>The day that the player has chosen, or otherwise the first unsolved one; 0 if the story is over and none was chosen.</summary>
    private int _chosenDay;
    /// <summary>
    /// While this is false, Refresh moves the chosen day along with the progress. Choose sets it,
    /// and later changes leave the player's choice alone.
    /// </summary>
    private bool _hasChosen;
    private QVR_MovieLikeScene? _stage;

    protected override string Title => "The bell without a rope";

    protected override string Icon => "search";

    private static MysteryBook Book => MysteryBook.Instance;

    /// <summary>0 for the prologue, -1 if the button starts the story over.</summary>
    private int MainButtonDay => _chosenDay == 0 ? -1 : _hasChosen || Book.KnowsHowItBegan ? _chosenDay : 0;

    public void PlayPrologue() => PlayPrologue(1);

    private void PlayPrologue(int next)
    {
        AudioManagerArchive.Instance.playAudioClickVW();
        // Set on opening, so that after a skipped prologue Begin goes straight to the day.
        Book.KnowsHowItBegan = true;
        _stage?.makeIt(0);
        Interface.Open<PrologueScreen>(s => (s.Lines, s.Stage, s.AllRead, s.Ended) = (StoryText.Days[0].OpeningLines, _stage, () => Enter(next), ShowStage));
    }

    public void Begin()
    {
        if (Book.KnowsHowItBegan)
        {
            // A chosen day of 0 is fine here, since Book.Choose raises it to 1.
            Enter(_chosenDay);
        }
        else
        {
            PlayPrologue(Math.Max(1, _chosenDay));
        }
    }

    private static void GoOn()
    {
        int open = Book.OpenExtraQuests;
        if (open == 0)
        {
            Enter(Book.Day + 1);
            return;
        }

        GameState.World.Interface.Ask(
            "On to the next day?", $"Optional quests still open today: {open}. You can come back to this day from the start menu.",
            "To the next day", static () => Enter(Book.Day + 1), "Stay");
    }

    private static void Enter(int day)
    {
        // Must come before the journey, so that the day is set when the scene starts.
        Book.Choose(day);
        AllStaticMemberVariable.skipAdsOnce = true;
        // With an avatar the player is already on a map and travels from there; otherwise the
        // scene is loaded directly.
        if (Avatar.Own(GameState.World) is not null)
        {
            MapExit.Instance.Travel(QuessaQvrRemake.Name);
        }
        else
        {
            LoadingScene.Go(QuessaQvrRemake.Name);
        }
    }

    protected override void OnShown()
    {
        base.OnShown();
        _stage = World.Find("CameraMarkers") is null ? null : World.Create("QVR_MovieLikeScene").Add<QVR_MovieLikeScene>();
        ShowStage();
        // Subscribed before Ask, so that the change caused by the loaded progress reaches Refresh.
        Book.Changed += Refresh;
        Ask();
    }

    protected override void OnHidden()
    {
        _stage?.Object.Destroy();
        _stage = null;
        base.OnHidden();
        // Checked first because Book would ask for the instance even when there is none.
        if (MysteryBook.Exists)
        {
            Book.Changed -= Refresh;
        }
    }

    private void ShowStage()
    {
        if (_stage is { } stage)
        {
            // The prologue's own scene is too far away to be seen from this menu.
            stage.makeIt(Math.Max(1, _chosenDay));
            Look(stage.View);
        }
    }

    private void Ask()
    {
        // Disabled until the book reports that it is done, which it also does after an unreadable
        // reply.
        _refresh.Enabled = false;
        Book.LoadProgress(this, () => _refresh.Enabled = true);
    }

    private void Refresh()
    {
        if (!_hasChosen)
        {
            _chosenDay = Book.IsOver ? 0 : Math.Max(1, Book.FirstUnsolvedDay);
        }

        ShowDays();
        if (_chosenDay > 2)
        {
            _list.ScrollToEnd();
        }

        // While the prologue is open, the stage shows scene 0, and ShowStage would replace it with
        // a day.
        if (Interface.Screen<PrologueScreen>() is null)
        {
            ShowStage();
        }
    }

    private void Choose(int day)
    {
        (_chosenDay, _hasChosen) = (day, true);
        ShowDays();
        ShowStage();
    }

    private void StartOver() => Interface.Ask(
        "Start over?", "All that you have solved and collected in the mysteries is forgotten.", "Start over", () => Book.StartOver(this, Refresh), "Keep it", destroys: true);
}
