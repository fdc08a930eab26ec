/*
 * Lays out the workbench screen and keeps its widgets in step with the bench. Panels wires the
 * buttons and returns the left side with what can be added, the right side with the rows and
 * tools, and the bar for the chosen object. ShowRows fills in what depends on the tab, the way and
 * the parts, so it has to run after they change, and ShowChosen does the same for the choice. The
 * fields are shared with the rest of the class, which does the editing that the handlers here
 * call.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Protocol.Looks;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Handmade;

public sealed partial class WorkbenchScreen
{
    private const string SmallParts = "Small parts";

    /// <summary>
    /// The zoom button compares the field of view with 30 degrees, so the two angles must stay on
    /// either side of it. From 55 it goes to 25, and from 25 back to 55.
    /// </summary>
    private const float WideDegrees = 55f, NarrowDegrees = 25f, CameraStepMetres = 0.05f;

    private const float PanelMargin = 16f, PanelWidth = 250f;

    private static readonly Color[] Backgrounds = [ThingPortraits.PlainBackground, Palette.Cream, Palette.Sky, Palette.Rose, Palette.Navy];

    private readonly Tabs _tabs = new(["Build", "Wear"]) { Name = "bench-tabs" };
    private readonly Widget _kinds = new() { Grow = 1f };
    private readonly ScrollList _bones = new() { Name = "bones", RowHeight = 34f, Gap = 2f, Grow = 1f };
    private readonly ScrollList _rows = new() { Name = "rows", RowHeight = 66f, Gap = 2f, Grow = 1f };
    private readonly Label _hint = new("", Roles.Caption) { Name = "hint" };
    private readonly DropDown _ways = new(["Usual"]) { Name = "ways", Grow = 1f };
    private readonly Row _wayRow = new() { Gap = 6f };
    private readonly Label _title = new("", Roles.Heading) { Name = "thing-name", Wrap = false, Verbatim = true };
    private readonly Label _weight = new("", Roles.Caption) { Name = "weight", Wrap = false, Grow = 1f };
    private readonly Button _undo = new("", null, Roles.Quiet, "undo") { Name = "undo", Tip = "Undo (Ctrl+Z)", Padding = 8f };
    private readonly Button _redo = new("", null, Roles.Quiet, "redo") { Name = "redo", Tip = "Redo (Ctrl+Y)", Padding = 8f };
    private readonly Button _person = new("", null, Roles.Quiet, "person") { Name = "model", Tip = "Show the model", Padding = 8f };
    private readonly Button _free = new("", null, Roles.Quiet, "camera") { Name = "free-camera", Padding = 8f };
    private readonly Button _double = new("", null, Roles.Quiet, "copy") { Name = "double", Tip = "One more like it", Padding = 8f };
    private readonly Row _surfaces = new() { Name = "surfaces", Gap = 2f, Across = Align.Center };
    /// <summary>
    /// The part that the surface buttons were made for. ShowSurfaces compares it with the chosen
    /// part, to make new buttons just when the part is another one.
    /// </summary>
    private HandmadeThing.Part? _surfacesOf;
    private EditBar _bar = null!;
    /// <summary>
    /// Also the background of pictures for the album, not just of the view on the bench.
    /// </summary>
    private Color _background = ThingPortraits.PlainBackground;
    /// <summary>
    /// The version of the thing that the rows were last made from. OnFrame calls ShowRows when it
    /// differs from the current one.
    /// </summary>
    private int _shownVersion = -1;

    protected override IEnumerable<Widget> Panels()
    {
        (_tabs.Changed, _tabs.Visible) = (UseTab, !IsClone);
        (_undo.Clicked, _redo.Clicked) = (() => Edit(Editing.Undo), () => Edit(Editing.Redo));
        _double.Clicked = () => Edit(Double);
        _person.Clicked = () => ShowModel(_model is null);
        _free.Clicked = FreeCamera;
        _free.Tip = $"Move the camera with the middle button ({BenchEye.LeastRunesToMove} runes)";
        // The index fits Bench.Thing.Ways because ShowRows fills the options from that list in the
        // same order.
        _ways.Changed = i =>
        {
            _way = Bench.Thing.Ways[i];
            ShowWorn();
            ShowRows();
        };
        _wayRow.Children.Add((Widget[])
        [
            _ways,
            new Button("", AskForWay, Roles.Quiet, "plus") { Name = "new-way", Tip = "A new way to wear it, from this one", Padding = 8f },
            new Button("", RemoveWay, Roles.Quiet, "trash") { Name = "remove-way", Tip = "Take this way away", Padding = 8f },
        ]);
        Editing.Steps = EditStep.WornSteps;
        _bar = new EditBar(World, Editing, Edit, [_surfaces], [_double, EditBar.Small(Edit, "trash", "remove", "Take away (Del)", Remove)])
        {
            Margin = new Edges(0f, 0f, 0f, PanelMargin),
            FormOnReset = ResetForm,
        };
        // The right margin is 250 + 2 * 16 = 282, the width of the right panel with its margin on
        // both sides, so the choice doesn't lie under that panel.
        _bar.Choice.Margin = new Edges(0f, 0f, PanelWidth + (2f * PanelMargin), 170f);
        return
        [
            Side(Align.Start, new Column
            {
                Gap = 10f,
                Children =
                {
                    new Row
                    {
                        Children =
                        {
                            new Label(IsClone ? "Clone" : "Workbench", Roles.Heading) { Grow = 1f, Wrap = false },
                            new Button("", Leave, Roles.Quiet, "close") { Name = "close", Tip = "Done", Padding = 6f, IsSecondary = true },
                        },
                    },
                    _tabs, _kinds, _bones, MakeLegend(),
                },
            }),
            Side(Align.End, new Column
            {
                Gap = 8f,
                Children =
                {
                    _title, _wayRow, _hint, _rows,
                    new Row { Gap = 2f, Children = { _weight, _undo, _redo } },
                    new Row
                    {
                        Gap = 2f,
                        Children =
                        {
                            _person,
                            _free,
                            EditBar.Small(Edit, "pause", "freeze", "Stand still, or move", () => _model?.Get<Animator>()?.Speed = _model.Get<Animator>()!.Speed > 0f ? 0f : 1f),
                            new AnyColorButton(() => _background, ShowBackground) { Name = "background", Tip = "Another background", OfferedColors = Backgrounds },
                            new Button("", TakePicture, Roles.Quiet, "picture") { Name = "take-picture", Tip = "A picture for your album", Padding = 8f },
                        },
                    },
                    new Row
                    {
                        Gap = 2f,
                        Children =
                        {
                            EditBar.Small(Edit, "search", "zoom", "Closer, or from afar", () => Eye?.FieldOfView = Eye.FieldOfView <= 30f ? WideDegrees : NarrowDegrees),
                            EditBar.Small(Edit, "up", "camera-up", "Look higher", () => World.First<BenchEye>()?.Raise(CameraStepMetres)),
                            EditBar.Small(Edit, "down", "camera-down", "Look lower", () => World.First<BenchEye>()?.Raise(-CameraStepMetres)),
                            EditBar.Small(Edit, "home", "camera-home", "Look from where you began", LookAgain),
                        },
                    },
                    IsClone ? CloneTools() : new Row
                    {
                        Gap = 6f,
                        Children =
                        {
                            new Button("Save", Save, Roles.Primary) { Name = "save", Grow = 1f },
                            new Button("", SaveAs, Roles.Quiet, "copy") { Name = "save-as", Tip = "Save it under another name", Padding = 10f },
                            new Button("", Clear, Roles.Quiet, "plus") { Name = "clear", Tip = "Begin something new", Padding = 10f },
                        },
                    },
                },
            }),
            _bar.Choice,
            _bar,
        ];
    }

    /// <summary>
    /// Goes back to the place, turn and size that the object had when it was chosen, and keeps the
    /// rest of the form. A clone gets the size 1 instead of its earlier size. Without a remembered
    /// form nothing changes.
    /// </summary>
    private Form ResetForm(Form now) =>
        Editing.FormWhenChosen is { } taken ? now with { Place = taken.Place, Turn = taken.Turn, Size = IsClone ? Vector3.One : taken.Size } : now;

    protected override void ShowChosen()
    {
        _bar.Visible = Editing.Chosen is not null;
        (_undo.Enabled, _redo.Enabled) = (Editing.CanUndo, Editing.CanRedo);
        (_person.Selected, _free.Selected) = (_model is not null, World.First<BenchEye>() is { IsFree: true });
        ShowSurfaces(Editing.Chosen as EditedPart);
    }

    /// <summary>
    /// Offers the whole part as surface 0 and its colours as surfaces from 1 on: three colours give
    /// four buttons, 0 to 3. With fewer than two colours there is nothing to choose between, so
    /// there are no buttons. Null, for no choice or a chosen place, clears them too.
    /// </summary>
    private void ShowSurfaces(EditedPart? it)
    {
        if (_surfacesOf != it?.Part)
        {
            _surfacesOf = it?.Part;
            var colors = it?.OriginalColors ?? [];
            _surfaces.Children.Set(colors.Count < 2 ? [] :
            [
                SurfaceButton(0, "All of it", new Icon("grid", 20f)),
                .. colors.Select((color, i) => SurfaceButton(i + 1, "Only this colour of it", new ColorSpot(color) { Width = 20f, Height = 20f })),
            ]);
        }

        // This runs even when the buttons are kept, as another surface of the same part may have
        // been chosen. The surface is compared with the number in Data.
        foreach (var button in _surfaces.Children.OfType<Button>())
        {
            button.Selected = it?.Surface.Equals(button.Data) == true;
        }
    }

    /// <summary>
    /// The click chooses a copy of the edited part with another surface. It looks at the choice at
    /// the time of the click and not at the part the button was made for, and does nothing if no
    /// part is chosen by then.
    /// </summary>
    private Button SurfaceButton(int surface, string tip, Widget face) => new("", () => Edit(() =>
    {
        if (Editing.Chosen is EditedPart part)
        {
            Editing.Choose(part with { Surface = surface });
        }
    }), Roles.Quiet)
    {
        Name = $"surface {surface}", Data = surface, Tip = tip, Padding = 6f, Children = { face },
    };

    private static Panel Side(Align side, Widget content) =>
        new() { Anchor = new Anchor(side, Align.Stretch), Margin = PanelMargin, Width = PanelWidth, Padding = 14f, Children = { content } };

    /// <summary>
    /// Adds a catalogue to _kinds without removing an earlier one, so a second call would put two
    /// on top of each other. OnBuilt calls it once.
    /// </summary>
    private void ShowKinds()
    {
        // Kinds heavier than the price limit are left out of the catalogue, except for admins, who
        // get them all.
        int heaviest = AllStaticMemberVariable.IS_ADMIN ? int.MaxValue : AllStaticMemberVariable.AISettings.PRICE_LIMIT();
        // True sorts after false, so descending order puts the small parts first. The sort is
        // stable, and the other kinds stay in the order of ThingKind.All.
        ThingKind[] light = [.. ThingKind.All.Where(k => k.Weight <= heaviest).OrderByDescending(static k => k.Department == SmallParts)];
        _kinds.Children.Add(new ThingCatalogue(World, light, Add) { Anchor = Anchor.Fill });
        _bones.Show(BodyPlace.All, place => new Button(place.Text, () => AddPlace(place.Bone), Roles.Quiet, "plus") { Name = "on-" + place.Bone, TextAlign = Align.Start });
    }

    /// <summary>
    /// Brings both side panels up to date with the tab, the thing and the chosen way. The rows are
    /// the parts on the tab "Build" and the places of the way on the tab "Wear".
    /// </summary>
    private void ShowRows()
    {
        // Noted first, so that OnFrame doesn't ask for the same rows again in the next frame.
        _shownVersion = _thing.Version;
        (_kinds.Visible, _bones.Visible, _wayRow.Visible) = (!IsOnWearTab, IsOnWearTab, IsOnWearTab && !IsClone);

        // The tab "Wear" needs the model, so the button that hides it is missing there.
        _person.Visible = !IsOnWearTab;
        // The thing on the table and the table itself make room for the model on the tab "Wear".
        _thing.Object.ActiveSelf = !IsOnWearTab;
        _table?.ActiveSelf = !IsOnWearTab;
        _title.Text = Bench.Name.Length > 0 ? Bench.Name : TranslationManager.Instance.Translate("Something new");
        int weight = _thing.Parts.Weight;
        // Each place wears the whole thing once more, so its weight counts once per place: a
        // weight of 12 at three places shows 36, and a way without places shows 0.
        _weight.Text = IsOnWearTab && _way is { } way ? $"Weighs {weight * way.mappings.Count}" : $"Weighs {weight}";
        _hint.Text = IsOnWearTab ? "Choose at the left where it is worn." : "Choose parts at the left: they come onto the table.";
        // The hint disappears as soon as the list below it has a row.
        _hint.Visible = IsOnWearTab ? _way is not { mappings.Count: > 0 } : !_thing.Parts.All.Any();
        if (!IsOnWearTab)
        {
            _rows.Show([.. _thing.Parts.All], PartRow);
            return;
        }

        var ways = Bench.Thing.Ways;
        _ways.Options = [.. ways.Select(static w => w.Name)];
        // IndexOf gives -1 when there is no chosen way, and Max turns that into the first option.
        _ways.SetSilently(Math.Max(0, ways.ToList().IndexOf(_way!)));
        _rows.Show(_way?.mappings ?? [], PlaceRow);
    }

    private static string NameOf(HandmadeThing.Part part) => ThingKind.NameOf(part.resourcePath);

    /// <summary>
    /// The place is turned into an EditedPlace at the click and not here, because ShowWorn replaces
    /// the worn objects, and one made now could point to an object that has been destroyed since.
    /// </summary>
    private ThingRow PlaceRow(HandmadeThing.Place place)
    {
        var row = new ThingRow(
            new Button($"{TranslationManager.Instance.Translate(BodyPlace.Of(place.node).Text)} {place.mappingName}", () => Choose(Edited(place)), Roles.Quiet) { Name = "place" },
            Form.ToText(place.pos.ToVector(), place.rot.ToVector(), place.scale.ToVector(), isFine: true),
            new Button("", () => Edit(() => TakeAway(place)), Roles.Quiet, "trash") { Name = "remove-place", Tip = "Not here" });
        if (place.isTinted)
        {
            row.Children.Insert(1, new ColorSpot(EditedPart.ColorOf(place.color)) { Width = 18f, Height = 18f });
        }

        return row;
    }

    private ThingRow PartRow(HandmadeThing.Part part)
    {
        bool isHidden = part.visibility == HandmadeThing.Part.Hidden;
        var row = new ThingRow(
            new Button(NameOf(part), () => Choose(new EditedPart(_thing, part)), Roles.Quiet) { Name = "part", Tip = $"Weighs {BuildingParts.WeightOf(part.resourcePath)}" },
            Form.ToText(part.pos.ToVector(), part.rot.ToVector(), part.scale.ToVector(), isFine: true),
            new Button("", () => Hide(part), Roles.Quiet, isHidden ? "eye-off" : "eye") { Name = "hide", Tip = isHidden ? "Show it" : "Hide it" });

        // Moves the row 12 to the right for each part above this one, so a part inside a part
        // inside another stands 24 further in than the outermost.
        for (var above = _thing.ParentOf(part); above is not null; above = _thing.ParentOf(above))
        {
            row.Margin = new Edges(row.Margin.Left + 12f, 0f, 0f, 0f);
        }

        return row;
    }

    /// <summary>
    /// Shows the colour and stores it as hex in the save, where OnBuilt reads it when the workbench
    /// is opened again.
    /// </summary>
    private void ShowBackground(Color color)
    {
        _background = color;
        Eye?.Background = _background;
        SaveGame.Instance.newJSON.jsonConfig.handmade.benchBackground = _background.ToHex();
        SaveGame.Instance.autoSaveReturn();
    }

    /// <summary>
    /// Switches between the free and the usual camera. Having enough runes is the condition, and
    /// nothing here takes them away, as the notice says.
    /// </summary>
    private void FreeCamera()
    {
        if (!BenchEye.MayMove)
        {
            Interface.Notice($"You need {BenchEye.LeastRunesToMove} runes for this. You keep them.", Roles.Failure);
        }
        else if (World.First<BenchEye>() is { } eye)
        {
            eye.IsFree = !eye.IsFree;
        }
    }
}
