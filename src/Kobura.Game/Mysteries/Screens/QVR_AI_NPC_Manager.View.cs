/*
 * Builds the editor for the looks of the story's people. ShowPage fills one lasting page widget
 * with either the list of people or, when _who is set, the outfits of that person. The lists and
 * flags are read while a page is being built, so a change to them appears only after ShowPage has
 * run again. Edits go to the server through Change, SetOutfit or WebApi.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Customization.Dressing;
using Kobura.Stage;
using static Kobura.Protocol.Mysteries.QVR_NPC_Jsons;

namespace Kobura.Game.Mysteries;

public sealed partial class QVR_AI_NPC_Manager
{
    /// <summary>
    /// The numbers 0 to 100 as text. Each entry's index equals its number, so a stored position can
    /// be used directly as the selected index, and a selected index can be sent back as a position.
    /// Starting the range elsewhere would break both.
    /// </summary>
    internal static readonly string[] Positions = [.. Enumerable.Range(0, 101).Select(static n => n.ToString(CultureInfo.InvariantCulture))];

    private readonly Widget _page = new() { Grow = 1f };
    /// <summary>
    /// This field and the two drop-downs below are kept outside the pages, so the same widgets are
    /// placed again whenever a page is rebuilt.
    /// </summary>
    private readonly TextField _name = new("Name of the look") { Name = "outfit-name", Grow = 1f, MostLetters = 40 };
    private readonly DropDown _position = new(Positions) { Name = "position", Width = 84f, Tip = "Which of their looks they wear" };
    private readonly DropDown _pose = new(["No pose"]) { Name = "pose", Width = 190f };

    protected override Widget Content()
    {
        ShowPage();
        return new Column { Children = { _page } };
    }

    /// <summary>
    /// Replaces what is inside the page but not the page itself, so the widget that Content
    /// returned stays in use.
    /// </summary>
    private void ShowPage() => _page.Children.Set([new Column { Gap = 12f, Anchor = Anchor.Fill, Children = { _who is { } who ? OutfitsOf(who) : People() } }]);

    /// <summary>
    /// Each row has a button that opens the person's outfits and a drop-down that moves the person
    /// within the list. The copy button below is disabled while there are no people.
    /// </summary>
    private IEnumerable<Widget> People()
    {
        var rows = new Column { Gap = 6f };
        rows.Children.Add(_people.Select(p => new Row
        {
            Gap = 8f,
            Across = Align.Center,
            Children =
            {
                new Button("", () => Choose(p), Roles.Item)
                {
                    Name = "person-" + p.ID,
                    Grow = 1f,
                    Padding = new Edges(14f, 8f),
                    Children =
                    {
                        new Row
                        {
                            Gap = 14f,
                            Across = Align.Center,
                            Children =
                            {
                                new Icon("person", 24f),
                                new Column
                                {
                                    Gap = 0f, Grow = 1f, Children = { new Label(p.npc_name) { Bold = true }, new Label(p.description, Roles.Caption) },
                                },
                            },
                        },
                    },
                },
                new DropDown(Positions, p.position, n => Move(p, n)) { Name = "place-" + p.ID, Width = 84f, Tip = "Her place in this list" },
            },
        }));
        yield return new ScrollView { Grow = 1f, Children = { rows } };
        yield return new Row
        {
            Gap = 8f,
            Across = Align.Center,
            Children = { _position, new Button("Copy to my classmates", OnClick_Apply, icon: "friendship") { Name = "apply", Grow = 1f, Enabled = _people.Count > 0 } },
        };
    }

    /// <summary>
    /// Shows the outfits of one person, with the fields for keeping a new one below them. The
    /// caption depends on whether there are outfits yet.
    /// </summary>
    private IEnumerable<Widget> OutfitsOf(JSONQVRNPC who)
    {
        yield return new Label(who.npc_name, Roles.Heading);
        yield return new Label(_outfits.Count > 0
            ? "The newest look with the number 0 is worn, unless one is chosen."
            : "She wears her own clothes. Dress yourself as she should look, then keep it for her.", Roles.Caption);
        var rows = new Column { Gap = 10f };
        rows.Children.Add(_outfits.Select(o => Outfit(who, o)));
        yield return new ScrollView { Grow = 1f, Children = { rows } };
        // The picture takes up room only once there is a preview to show.
        if (_preview is { } preview)
        {
            yield return new Image(preview) { Name = "preview", Width = 304f, Height = 168f, Anchor = Anchor.Top };
        }

        yield return new Row { Gap = 8f, Across = Align.Center, Children = { _name, _pose } };
        // Both buttons are created disabled while _isBusy is true, so the page has to be built
        // again once the work is done.
        yield return new Row
        {
            Gap = 8f,
            Children =
            {
                new Button("", OnClick_Preview, icon: "eye") { Name = "see", Tip = "See the picture", Enabled = !_isBusy },
                new Button("Keep my look for her", OnClick_Upload, Roles.Primary, "camera") { Name = "upload", Grow = 1f, Enabled = !_isBusy },
            },
        };
    }

    /// <summary>
    /// Makes the card for one outfit. Its id is part of each control's name, which tells the
    /// controls of different cards apart.
    /// </summary>
    private Panel Outfit(JSONQVRNPC who, JSONQVRNPCPreview outfit)
    {
        string id = outfit.id.ToString(CultureInfo.InvariantCulture);
        var name = new TextField { Name = "name-" + id, Grow = 1f, MostLetters = 40 };
        name.SetSilently(outfit.outfit_name);
        // Enter and the loss of focus both lead to Rename, so one edit can arrive twice. Rename
        // drops the second call because the outfit already holds the new name by then.
        name.Entered = name.FocusLost = _ => Rename(outfit, name);
        var position = new DropDown(Positions, outfit.position, n => Change("changePosOFNPCs", [new("id", id), new("position", $"{n}")])) { Name = "position-" + id, Width = 84f };
        // The toggle is on only if the person's choice is active and points to this very outfit.
        // With an active choice of outfit 7, only the card with id 7 is on; with no choice or an
        // inactive one, none is.
        bool isWorn = ChoiceFor(who) is { is_active: true } choice && choice.qz_kx_customization_outfits_id == outfit.id;
        return new Panel
        {
            Role = Roles.Card,
            Padding = 10f,
            Children =
            {
                new Column
                {
                    Gap = 8f,
                    Children =
                    {
                        new Row
                        {
                            Gap = 10f,
                            Across = Align.Center,
                            Children =
                            {
                                new Image(Portrait.Read(outfit.base64_preview)) { Width = 152f, Height = 84f },
                                new Column
                                {
                                    Gap = 8f,
                                    Grow = 1f,
                                    Children =
                                    {
                                        name,
                                        new Row
                                        {
                                            Gap = 8f,
                                            Children =
                                            {
                                                position,
                                                new Button("", () => Remove(outfit), icon: "trash") { Name = "delete-" + id, Tip = "Remove" },
                                            },
                                        },
                                    },
                                },
                            },
                        },
                        new Toggle("She wears it in the story", isWorn, on => StartRoutine(SetOutfit(who, outfit.id, on))) { Name = "wear-" + id },
                    },
                },
            },
        };
    }

    /// <summary>
    /// Renames the outfit locally at once, then asks the server and undoes the change if the server
    /// refuses. Writing the name before the request lets the comparison at the top catch a repeated
    /// call while the answer is still on its way.
    /// </summary>
    private void Rename(JSONQVRNPCPreview outfit, TextField name)
    {
        if (name.Text == outfit.outfit_name)
        {
            return;
        }

        // The outfit already holds the new name when the reply comes, so the old one is kept here
        // for the undo.
        string before = outfit.outfit_name;
        outfit.outfit_name = name.Text;
        WebApi.Ask(this, "updateOutfitName", [new("id", outfit.id.ToString(CultureInfo.InvariantCulture)), new("outfit_name", name.Text)], reply =>
        {
            ShowResult(reply);
            if (!reply.IsOk)
            {
                // The outfit and the field go back together. If only one did, they would differ,
                // and leaving the field would send another rename.
                outfit.outfit_name = before;
                name.SetSilently(before);
            }
        });
    }

    /// <summary>
    /// The press only opens a question that shows the outfit's name. The request is sent when the
    /// player confirms it.
    /// </summary>
    private void Remove(JSONQVRNPCPreview outfit) =>
        Interface.Ask(
            "Remove it?", outfit.outfit_name, "Remove",
            () => Change("deleteFromNPCCharacters", [new("id", outfit.id.ToString(CultureInfo.InvariantCulture))]), "Keep it", destroys: true);
}
