/*
 * Lets the player dress the girls, pass looks between them and the avatar, and keep all their
 * looks under a name. Content builds the pages once, and the tabs only switch what is visible.
 * _girls holds the looks and _chosen says who stands in the middle. A change to the girls is
 * written into _girls and saved, then the stage is drawn again, mostly through Show, which renews
 * the wardrobe page too.
 */
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Start;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Dressing;

/// <summary>Dresses the girls of the game, and stores all their looks together under a name.</summary>
[Screen("girls")]
[MenuDoor("Classmates", "friendship", "Who they are, and what they wear", Order = 70, Group = MenuGroup.Others)]
public sealed class GirlsCustomizationSaveManager : SideMenu
{
    private readonly Tabs _tabs = new(["Dress up", "Copy", "Kept here", "Meet them"]);
    /// <summary>
    /// Loading a kept set replaces this object, so read the field afresh instead of holding on to a
    /// girl or the list.
    /// </summary>
    private JSONQuessas _girls = SaveGame.Instance.openJSONQuessas();
    private readonly Toggle _mixed = new("Mixed colours") { Name = "mixed-colours", Tip = "Each gets it in a colour of her own" };
    private GirlsStage _stage = null!;
    private GirlsLineUp _lineUp = null!;
    private Stepper _who = null!;
    private WardrobePage _dress = null!;
    private int _chosen;

    protected override string Title => "Classmates";

    protected override string Icon => "friendship";

    protected override string View => "CONTEST";

    protected override Widget Content()
    {
        _stage = new GirlsStage(World);
        _lineUp = new GirlsLineUp(World);
        _who = new Stepper("girl", Step);
        var all = new Button("This for all", ShareOpenShelf, Roles.Button, "people") { Name = "for-all", Grow = 1f, Tip = "All girls get what she wears from this shelf" };
        var forAll = new Row { Gap = 12f, Children = { all, _mixed } };
        // The page asks for Girl(0) each time it reads, so it follows _chosen without being told
        // who is meant.
        _dress = new WardrobePage(this, () => Girl(0).outfit.ToWorn(), Dress, isGirl: true)
        {
            Grow = 1f,
            WholeLookChanged = () => _stage.Play("cheer"),
            PickerToggled = isOpen => _who.Visible = forAll.Visible = !isOpen,
        };
        var choose = new Column { Gap = 10f, Children = { _who, _dress, forAll } };
        var copy = CopyPage();
        copy.Visible = false;
        var kept = KeptPage();
        var meet = new MeetPage(Greet) { Visible = false };
        _tabs.Changed = tab =>
        {
            (choose.Visible, copy.Visible, kept.Visible, meet.Visible) = (tab == 0, tab == 1, tab == 2, tab == 3);
            // The search field sits in the title row, outside the page, and has to be hidden
            // separately.
            _dress.SearchField.Visible = tab == 0;
            LineUp(meet.Visible);
        };
        Frame.TitleRow.Children.Insert(Frame.TitleRow.Children.Count - 1, _dress.SearchField);
        // The tabs only make this page visible, so its list is filled here.
        kept.List();
        kept.Visible = false;
        // Needs _stage, _who and _dress, which are all set by now.
        Show();
        return new Column { Gap = 14f, Children = { _tabs, new Widget { Grow = 1f, Children = { choose, copy, kept, meet } } } };
    }

    protected override void OnHidden()
    {
        // The figures are objects of the world and not of this menu; they would stay in the scene
        // if they weren't destroyed here.
        _stage.Clear();
        _lineUp.Clear();
        base.OnHidden();
    }

    private void LineUp(bool all)
    {
        // The three girls on stage are only hidden, as they are used again. The line-up is cleared
        // and shown anew from _girls, so it has the looks of the moment.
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
        _lineUp.Play(girl.Key, "wave");
    }

    /// <summary>
    /// Goes round the list, which must not be empty. With 20 girls and the first one chosen, -1
    /// gives (0 - 1 + 20) % 20 = 19, the last.
    /// </summary>
    private JSONQuessa Girl(int from) => _girls.jsonQuessasList[(_chosen + from + _girls.jsonQuessasList.Count) % _girls.jsonQuessasList.Count];

    private void Step(int by)
    {
        _chosen = (_chosen + by + _girls.jsonQuessasList.Count) % _girls.jsonQuessasList.Count;
        Show();
        _stage.Play("wave");
    }

    /// <summary>
    /// The wardrobe page calls this for a change of its own, so only the stage is drawn again; Show
    /// would renew that page as well.
    /// </summary>
    private void Dress(EquippedKobura worn)
    {
        Girl(0).outfit.WearLike(worn);
        SaveGame.Instance.saveJSONQuessas(_girls);
        _stage.Show(LookOf(0), LookOf(-1), LookOf(1));
    }

    private ScrollView CopyPage()
    {
        ListRow Row(string icon, string name, string title, string text, Action act) => new(icon, title, text, act)
        {
            Name = name, MinHeight = 60f,
        };

        return new ScrollView
        {
            Children =
            {
                new Column
                {
                    Gap = 6f,
                    Children =
                    {
                        Row("shirt", "wear-hers", "Wear her look", "Your avatar dresses like the girl in the middle", WearHers),
                        Row("person", "give-mine", "Give her mine", "She dresses like your avatar", GiveHerMine),
                        Row("people", "give-all-mine", "Give all of them mine", "Every girl dresses like your avatar", () => Interface.Ask(
                            "For all?", "All girls will wear what your avatar wears.", "Yes", () => GiveMine(_girls.jsonQuessasList), "Not yet", destroys: true)),
                        Row("people", "uniform-for-all", "Her uniform for everybody", "Also for those who wear something else", () => ShareUniform(everybody: true)),
                        Row("refresh", "built-in", "Their first looks back", "As the girls came with the game", () => Interface.Ask(
                            "All first looks back?", "What you chose for the girls is gone then.", "Bring them back", RestoreAll, "Not yet", destroys: true)),
                    },
                },
            },
        };
    }

    private void WearHers()
    {
        // The way through JSON makes a copy, so the saved equipment stays untouched if her clothes
        // turn out not to fit.
        var worn = Records.FromJson<EquippedKobura>(Records.ToJson(SaveGame.Instance.getKoburasEquipment()));
        if (Dresser.KindOf(worn.uniform_KEY) != Dresser.KindOf(Girl(0).outfit.keyUniform))
        {
            Interface.Notice("Her clothes don't fit your avatar", Roles.Failure);
            return;
        }

        Girl(0).outfit.DressPlayer(worn);
        MenuAvatar.WearUnlocked(World, worn);
        Interface.Notice("Your avatar wears it now", Roles.Success);
    }

    private void GiveHerMine()
    {
        // Taken before GiveMine overwrites her look. It becomes an undo step only if the avatar's
        // clothes did fit.
        var hers = Girl(0).outfit.ToWorn();
        if (GiveMine([Girl(0)]))
        {
            _dress.AddUndoStep(hers);
        }
    }

    /// <summary>
    /// Gives false, with nothing changed, if the avatar doesn't wear clothes for a girl's body.
    /// </summary>
    private bool GiveMine(IEnumerable<JSONQuessa> girls)
    {
        var own = SaveGame.Instance.getKoburasEquipment();
        if (Dresser.KindOf(own.uniform_KEY) != BodyKind.Girl)
        {
            Interface.Notice("Your avatar's clothes don't fit the girls", Roles.Failure);
            return false;
        }

        foreach (var girl in girls)
        {
            var hers = girl.outfit.ToWorn();
            // Each girl needs a copy of her own, because her tail, flag and skin are written into
            // it next. Without the copy they would end up in the player's equipment.
            var mine = Records.FromJson<EquippedKobura>(Records.ToJson(own));
            (mine["MERMAID"], mine["FLAG"], mine.skin) = (hers["MERMAID"], hers["FLAG"], hers.skin);
            girl.outfit.WearLike(mine);
        }

        SaveGame.Instance.saveJSONQuessas(_girls);
        Show();
        return true;
    }

    private void RestoreAll()
    {
        var first = BuiltInGirls.Read();
        foreach (var girl in _girls.jsonQuessasList)
        {
            // Girls are matched by key; one without a built-in look keeps what she wears.
            if (first.Find(f => f.key == girl.key) is { } known)
            {
                girl.outfit.WearLike(known.outfit.ToWorn());
            }
        }

        SaveGame.Instance.saveJSONQuessas(_girls);
        Show();
    }

    private void ShareOpenShelf()
    {
        // Tail and flag stay each girl's own, as in GiveMine. If the shelf has nothing else, the
        // list is empty and the uniform is shared instead.
        string[] slots = [.. _dress.ShelfSlots.Except(["MERMAID", "FLAG"])];
        // A shelf with the uniform shares nothing but the uniform, and only among girls in school
        // uniforms.
        if (slots.Length == 0 || slots.Contains("UNIFORM"))
        {
            ShareUniform(everybody: false);
            return;
        }

        Interface.Ask("For all?", "All girls will wear what she wears from this shelf.", "Yes", () =>
        {
            var hers = Girl(0).outfit.ToWorn();
            foreach (var girl in _girls.jsonQuessasList)
            {
                var worn = girl.outfit.ToWorn();
                foreach (string slot in slots)
                {
                    worn[slot] = hers[slot];
                    if (OutfitSlot.Find(slot)!.HasColor)
                    {
                        // Mixed colours are drawn anew for each girl and slot. The upper bound of
                        // Next is excluded, so the values run from 0 to 255 and fit a byte.
                        worn.SetColor(slot, _mixed.Value
                            ? new Color((byte)World.Random.Next(256), (byte)World.Random.Next(256), (byte)World.Random.Next(256))
                            : hers.GetColor(slot));
                    }
                }

                girl.outfit.WearLike(worn);
            }

            SaveGame.Instance.saveJSONQuessas(_girls);
            Show();
        }, "Not yet", destroys: true);
    }

    private void ShareUniform(bool everybody)
    {
        string uniform = Girl(0).outfit.keyUniform;
        // The same test is used twice: her own uniform must be a school uniform, and so must that
        // of each girl who gets it. Asking for everybody skips both.
        if (!everybody && !Dresser.IsSchoolUniform(uniform))
        {
            Interface.Notice("That is no school uniform", Roles.Failure);
            return;
        }

        Interface.Ask("For all?", everybody ? "All girls will wear this one." : "All girls in a school uniform will wear this one.", "Yes", () =>
        {
            foreach (var girl in _girls.jsonQuessasList.Where(g => everybody || Dresser.IsSchoolUniform(g.outfit.keyUniform)))
            {
                // Only the uniform's key is set; no whole look is passed on here.
                girl.outfit.keyUniform = uniform;
            }

            SaveGame.Instance.saveJSONQuessas(_girls);
            Show();
        }, "Not yet", destroys: true);
    }

    private void Show()
    {
        var girl = Girl(0);
        // Keys have underscores between words, which the player sees as spaces.
        _who.Show(girl.key.Replace('_', ' '), girl.identity.recordHistory);
        _dress.Renew();
        _stage.Show(LookOf(0), LookOf(-1), LookOf(1));
    }

    private EquippedKoburaTransfer LookOf(int from) => SchoolPeople.LookOf(Girl(from));

    private LocalSlots<JSONQuessas> KeptPage() =>
        new(this, new SaveSlots<JSONQuessas>("girls-customization-safes"), "friendship", "Name of these looks", "Looks for everybody")
        {
            Present = () => _girls,
            Apply = girls =>
            {
                // Must come before saving and Show, as both work on _girls.
                _girls = SaveGame.Merge(girls);
                SaveGame.Instance.saveJSONQuessas(_girls);
                Show();
            },
            ReplaceWarning = ("Other looks for all?", "What the girls wear now is kept under no name, and is gone then."),
            EmptyText = "Keep what all the girls wear now under a name.",
        };
}
