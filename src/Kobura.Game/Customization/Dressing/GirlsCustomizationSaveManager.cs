using Kobura.Engine;
using Kobura.Game.Interface;
using Kobura.Game.Npc;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Customization.Dressing;

/// <summary>Dresses the girls of the game, and keeps their looks together under names.</summary>
[Screen("girls")]
[MenuDoor("The girls", "friendship", "Who they are, and what they wear", Order = 70)]
public sealed class GirlsCustomizationSaveManager : SideMenu
{
    private readonly Tabs _tabs = new(["Dress up", "Kept here", "Meet them"]);
    private JSONQuessas _girls = SaveGame.Instance.openJSONQuessas();
    private GirlsStage _stage = null!;
    private GirlsLineUp _lineUp = null!;
    private Stepper _who = null!;
    private WardrobePage _dress = null!;
    private int _chosen;

    protected override string Title => "The girls";

    protected override string Icon => "friendship";

    protected override string View => "CONTEST";

    protected override Widget Content()
    {
        _stage = new GirlsStage(World);
        _lineUp = new GirlsLineUp(World);
        _who = new Stepper("girl", Step);
        _dress = new WardrobePage(this, () => Girl(0).outfit.ToWorn(), Dress, isGirl: true) { Grow = 1f, Surprised = () => _stage.Play("cheer") };
        var all = new Button("This uniform for all", ForAll, Roles.Button, "people") { Name = "for-all", Tip = "Everybody in a school uniform gets the one that she wears" };
        var choose = new Column { Gap = 10f, Children = { _who, _dress, all } };
        var kept = Kept();
        var meet = new MeetPage(Greet) { Visible = false };
        _tabs.Changed = tab =>
        {
            AudioManagerArchive.Instance.playAudioClick();
            (choose.Visible, kept.Visible, meet.Visible) = (tab == 0, tab == 1, tab == 2);
            LineUp(meet.Visible);
        };
        kept.List();
        kept.Visible = false;
        Show();
        return new Column { Gap = 14f, Children = { _tabs, new Widget { Grow = 1f, Children = { choose, kept, meet } } } };
    }

    protected override void OnHidden()
    {
        _stage.Clear();
        _lineUp.Clear();
        base.OnHidden();
    }

    /// <summary>Both groups stand on the same square and would see each other's backs.</summary>
    private void LineUp(bool all)
    {
        _stage.SetVisible(!all);
        if (all)
        {
            _lineUp.Show(_girls);
        }
        else
        {
            _lineUp.Clear();
        }

        Look(all ? GirlsLineUp.View : View);
    }

    private void Greet(SchoolPerson girl)
    {
        AudioManagerArchive.Instance.playAudioClick();
        _lineUp.Play(girl.Key, "wave");
    }

    private JSONQuessa Girl(int from) => _girls.jsonQuessasList[(_chosen + from + _girls.jsonQuessasList.Count) % _girls.jsonQuessasList.Count];

    private void Step(int by)
    {
        AudioManagerArchive.Instance.playAudioClick();
        _chosen = (_chosen + by + _girls.jsonQuessasList.Count) % _girls.jsonQuessasList.Count;
        Show();
        _stage.Play("wave");
    }

    private void Dress(EquippedKobura worn)
    {
        Girl(0).outfit.WearLike(worn);
        SaveGame.Instance.saveJSONQuessas(_girls);
        _stage.Show(LookOf(0), LookOf(-1), LookOf(1));
    }

    /// <summary>Who wears something else than a school uniform keeps it.</summary>
    private void ForAll()
    {
        AudioManagerArchive.Instance.playAudioClick();
        string uniform = Girl(0).outfit.keyUniform;
        if (!Dresser.IsSchoolUniform(uniform))
        {
            Interface.Notice("That is no school uniform", Roles.Failure);
            return;
        }

        Interface.Ask("For all?", "All girls in a school uniform will wear this one.", "Yes", () =>
        {
            foreach (var girl in _girls.jsonQuessasList.Where(static g => Dresser.IsSchoolUniform(g.outfit.keyUniform)))
            {
                girl.outfit.keyUniform = uniform;
            }

            SaveGame.Instance.saveJSONQuessas(_girls);
            Show();
        }, "Not yet");
    }

    private void Show()
    {
        var girl = Girl(0);
        _who.Show(girl.key.Replace('_', ' '), girl.identity.recordHistory);
        _dress.Renew();
        _stage.Show(LookOf(0), LookOf(-1), LookOf(1));
    }

    private EquippedKoburaTransfer LookOf(int from) => SchoolPeople.LookOf(Girl(from));

    private LocalSlots<JSONQuessas> Kept() =>
        new(this, new SaveSlots<JSONQuessas>("girls-customization-safes"), "friendship", "Name of these looks", "Looks for everybody")
        {
            Present = () => _girls,
            Apply = girls =>
            {
                _girls = SaveGame.Merge(girls);
                SaveGame.Instance.saveJSONQuessas(_girls);
                Show();
            },
            Nothing = "Keep what all the girls wear now under a name.",
        };
}
