/*
 * Builds the story editor's menu, which swaps two pages inside one widget: a list of the
 * objectives in Map.Document and a choice of kinds for a new one. ShowAll and ShowNew each replace
 * the page and note in _isInside which of them is showing. ShowRows filters the list again after
 * every change to the search or the kind, and a press on a row hands its objective to Edit.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Mysteries;
using Kobura.Stage.Interface;

namespace Kobura.Game.Mysteries;

public sealed partial class QVR_PlotCreatorManager
{
    /// <summary>
    /// Keyed by the name of the objective's type. Lookups fall back to "question", so a type
    /// without an entry here still gets an icon.
    /// </summary>
    private static readonly Dictionary<string, string> Icons = new()
    {
        ["quest"] = "flag", ["teleport"] = "place", ["photo"] = "camera", ["area"] = "search", ["person"] = "person", ["item"] = "hand", ["trigger"] = "chat",
    };

    private readonly Widget _page = new() { Grow = 1f };
    /// <summary>
    /// The search, the kinds and the list are fields, so ShowAll puts the same widgets back after
    /// the other page was shown.
    /// </summary>
    private readonly TextField _search = new("Search") { Name = "search", Grow = 1f };
    private readonly DropDown _kinds = new(["All kinds"]) { Name = "kinds", Width = 190f };
    private readonly ScrollList _list = new() { Name = "objectives", Grow = 1f, RowHeight = 54f };

    protected override Widget Content()
    {
        _search.Changed = _ => ShowRows();
        _kinds.Changed = _ => ShowRows();
        ShowAll();
        return new Column { Children = { _page } };
    }

    private void ShowAll()
    {
        _isInside = false;
        _page.Children.Set(
        [
            new Column
            {
                Gap = 10f,
                Anchor = Anchor.Fill,
                Children =
                {
                    new Row
                    {
                        Gap = 8f,
                        Across = Align.Center,
                        Children = { _search, _kinds, new Button("", ShowNew, Roles.Primary, "plus") { Name = "new", Tip = "Something new" } },
                    },
                    _list,
                    new Row
                    {
                        Gap = 8f,
                        Children =
                        {
                            new Button("Load anew", () => Map.initAllInterActionableItems(), icon: "refresh") { Name = "reload", Grow = 1f },
                            new Button("", TakePicture, icon: "camera") { Name = "picture", Tip = "Take a picture without buttons" },
                            new Button("", Copy, icon: "copy") { Name = "copy", Tip = "Copy the whole day" },
                            Leading(QVR_AI_NPC_Manager.Entrance),
                            Leading(SchoolExtraManager.Entrance),
                        },
                    },
                },
            },
        ]);
        // The rows are made anew each time, since the document may have changed while another page
        // was showing.
        ShowRows();
    }

    private void ShowNew()
    {
        _isInside = true;
        // The text is read only when a kind is pressed, so the name has to be typed first. An
        // empty one is passed on as it is.
        var name = new TextField("Name") { Name = "new-name", MostLetters = 80 };
        _page.Children.Set(
        [
            new Column
            {
                Gap = 10f,
                Anchor = Anchor.Fill,
                Children =
                {
                    new Label("Something new", Roles.Heading),
                    new Label("It appears where you stand. You can change everything about it afterwards.", Roles.Caption),
                    name,
                    _meta.objectiveTypes.jsonObjectiveTypes.Select(
                        k => new Button(k.description, () => OnClick_Add(k.name, name.Text), Roles.Item, Icons.GetValueOrDefault(k.name, "question"))
                        {
                            Name = "new-" + k.name, TextAlign = Align.Start,
                        }),
                },
            },
        ]);
        name.Focus();
    }

    private Button Leading(MenuDoor door) => new("", () => Open(World, door, this), icon: door.Icon) { Name = door.Screen, Tip = door.Title };

    private void ShowRows()
    {
        // Entry 0 is "All kinds", so the types are shifted by one and entry 3 means index 2. Entry
        // 0 asks for index -1, for which ElementAtOrDefault gives null, and the resulting empty
        // kind lets every type through.
        string kind = _meta.objectiveTypes.jsonObjectiveTypes.ElementAtOrDefault(_kinds.Index - 1)?.name ?? "";
        // The search text may be any part of the shown name in any case, or the whole id: "12"
        // finds id 12, but not id 112 by its number. An empty search matches every name. Without a
        // document nothing is found.
        QVRJSONObjective[] found =
        [
            .. (Map.Document?.All() ?? []).Where(o => (kind.Length == 0 || o.objective_type == kind)
                && (Named(o).Contains(_search.Text.Trim(), StringComparison.OrdinalIgnoreCase) || o.id.ToString(CultureInfo.InvariantCulture) == _search.Text.Trim())),
        ];
        // Objectives that are not live are faded but can still be opened.
        _list.Show(found, o => new Button(Named(o), () => Edit(o), Roles.Item, Icons.GetValueOrDefault(o.objective_type, "question"))
        {
            Name = $"objective-{o.id}", TextAlign = Align.Start, Opacity = o.isLIVE ? 1f : 0.55f,
        });
    }

    /// <summary>
    /// People go by their key with spaces for underscores, so "old_smith" becomes "old smith"; the
    /// rest go by their name. The rows and the search both use the result, so a search works on the
    /// translated name that is shown.
    /// </summary>
    private string Named(QVRJSONObjective it)
    {
        string name = it is QVRJSONStoryModeChapterNPC person ? person.keyNPC.Replace('_', ' ') : it.name;
        return Interface.Language?.Invoke(name) ?? name;
    }
}
