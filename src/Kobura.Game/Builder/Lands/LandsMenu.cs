/*
 * Builds the side menu in which the player keeps, loads and deletes lands of cubes. Content lays
 * out the widgets and ends with List, which fills the column of kept lands when the server replies
 * and runs again after a successful change there. Keep and the buttons of a row go through Send or
 * Fetch, which hold the pressed button disabled until the reply is in. A land then reaches the
 * ground by Load, which asks first if cubes stand there and remembers them in BuilderMemory, or,
 * for the creator of a room, by Begin within RowOf.
 */
using System.Globalization;
using System.Text.Json;
using Kobura.Engine;
using Kobura.Protocol.Building;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Builder;

[Screen("lands")]
public sealed class LandsMenu : SideMenu
{
    private readonly TextField _name = new("Name of this land") { Name = "land-name", MostLetters = 60, Grow = 1f };
    private readonly Toggle _replaces = new("Replace one of that name") { Name = "replace" };
    private readonly Button _keep = new("Keep this land", null, Roles.Primary, "save") { Name = "keep-land" };
    /// <summary>
    /// A field, not a local of Content, because List replaces its children after Content has
    /// returned.
    /// </summary>
    private readonly Column _kept = new() { Gap = 6f };

    protected override string Title => "Lands";

    protected override string Icon => "map";

    private BuilderMemory Memory => World.Get<BuilderMemory>();

    private CubeGround? Ground => World.First<CubeGround>();

    protected override Widget Content()
    {
        _name.SetSilently(Memory.LandName);
        // Set here because a field initializer can't refer to an instance method.
        _keep.Clicked = Keep;
        var content = new Column { Gap = 10f, Children = { new Row { Gap = 8f, Children = { _name, _keep } }, _replaces, new Label("Kept lands", Roles.Heading), _kept } };
        // Without a ground the comparison with true fails, so the section is left out, as it is
        // when no file is kept.
        if (Ground?.MayLoad == true && KeptLands.Names is { Count: > 0 } names)
        {
            content.Children.Add(new Label("On this machine", Roles.Heading));
            // A file that can't be read becomes an empty text and takes the same way through Load
            // as the others.
            content.Children.Add(names.Select(name => new Button(name, () => Load(KeptLands.Read(name) ?? ""), Roles.Quiet, "undo") { Name = "land " + name }));
        }

        if (Ground?.IsAlone == true)
        {
            content.Children.Add(new Label("A new land", Roles.Heading));
            content.Children.Add(new WrapRow { Gap = 6f, Children = { ReadyLand.All.Select(l => new Button(l.Title, () => Load(l.ToText()), Roles.Button) { Name = l.Title }) } });
        }

        if (Ground is { HasStrangers: true })
        {
            content.Children.Add(new Button("Take away what strangers have put up", AskForStrangers, Roles.Button, "trash") { Name = "strangers" });
        }

        // Only starts the request: the column stays empty until the reply fills it.
        List();
        return new ScrollView { Children = { content } };
    }

    private void AskForStrangers() => Interface.Ask(
        "Take away what strangers have put up?", "Your own cubes and those of your friends stay.", "Take it away",
        () =>
        {
            if (Ground is { } ground)
            {
                // Former friends count as strangers, so the player may want this land back.
                Memory.PreviousLand = ground.Text;
                // Must come after the text is read, or the remembered land would already lack the
                // strangers' cubes.
                ground.TakeStrangersAway();
            }

            Close();
        },
        destroys: true);

    private void Keep()
    {
        if (Ground is not { } ground)
        {
            return;
        }

        // The name is remembered as typed and only the server gets it trimmed, so " Hill " comes
        // back with its spaces when the menu is built again, but is kept as "Hill".
        Memory.LandName = _name.Text;
        Send("uploadNewVoxelMap", _keep, [new("voxel_map_name", _name.Text.Trim()), new("voxel_overwrite", _replaces.Value ? "True" : "False"), new("content", ground.Text)], List);
    }

    /// <summary>
    /// Tells success from failure by parsing: a reply that isn't a JSON array of lands throws, and
    /// the catch puts a message and a button for another try in place of the rows.
    /// </summary>
    private void List() => WebApi.Ask(this, "listVoxelMaps", null, reply =>
    {
        try
        {
            var lands = JsonSerializer.Deserialize<LandRow[]>(reply.Text) ?? [];
            _kept.Children.Set(lands.Length == 0 ? [new Label("Nothing yet. Give this land a name to keep it.", Roles.Caption)] : lands.Select(RowOf));
        }
        catch (JsonException)
        {
            _kept.Children.Set(
            [
                new Row
                {
                    Gap = 8f,
                    Children =
                    {
                        new Label(reply.Status == "FAIL" ? reply.Message : BlankState.NoServerText) { Grow = 1f },
                        new Button("Try again", List) { Name = "again" },
                    },
                },
            ]);
        }
    });

    private Panel RowOf(LandRow land)
    {
        string number = land.Id.ToString(CultureInfo.InvariantCulture);
        // Whether the player is alone is read when the row is made, so the button and its tip
        // change only when List makes new rows.
        var load = new Button("Load", null, Roles.Quiet)
        {
            Name = "load " + land.Name, Enabled = Ground?.IsAlone == true, Tip = Ground?.IsAlone == true ? null : "You can load lands when you play alone",
        };
        var begin = new Button("", null, Roles.Quiet, land.IsDefault ? "star-full" : "star") { Name = "begin " + land.Name, Tip = "Your rooms begin with it", Padding = 6f };
        var delete = new Button("", null, Roles.Quiet, "trash") { Name = "delete " + land.Name, Tip = "Delete it", Padding = 6f };
        // The handlers are set after the buttons exist, since each passes its own button on to be
        // disabled.
        load.Clicked = () => Fetch(load, number, Load);
        begin.Clicked = () =>
        {
            // Asks only where Begin would replace cubes at once. Alone, the choice just marks the
            // land for later rooms, and on an empty ground nothing can be lost.
            if (Ground is { IsAlone: false, IsCreators: true, Cubes.Count: > 0 })
            {
                Interface.Ask(
                    "Another land for everybody?", "It comes now, in place of all that stands here. Keep this land under a name first if you want it back.",
                    "Load it", Begin, destroys: true);
            }
            else
            {
                Begin();
            }
        };
        delete.Clicked = () => Interface.Ask(
            "Delete this land?", $"\"{land.Name}\" is gone for good then.", "Delete it",
            () => Send("deleteVoxelMap", delete, [new("voxel_map_id", number)], List), destroys: true);
        // Changes the default on the server first. Only if that succeeds are the stars drawn anew
        // and, in the creator's own room, the land fetched.
        void Begin() => Send("changeDefaultMap", begin, [new("voxel_map_id", number)], () =>
        {
            List();
            // Checked again, because the player may have changed rooms while the server was
            // answering.
            if (Ground is { IsAlone: false, IsCreators: true })
            {
                // Goes straight to the ground and not through Load: the question was asked before,
                // and PreviousLand isn't set, which is why that question advises keeping the land
                // under a name.
                Fetch(begin, number, text => Ground?.Load(text));
            }
        });

        return new Panel
        {
            Role = Roles.Card,
            Padding = 10f,
            Children =
            {
                new Row
                {
                    Gap = 4f,
                    Across = Align.Center,
                    Children =
                    {
                        new Column
                        {
                            Gap = 0f,
                            Grow = 1f,
                            Children =
                            {
                                new Label(land.Name) { Bold = true, Wrap = false, Verbatim = true },
                                new Label($"{land.Cubes} cubes", Roles.Caption) { Wrap = false },
                            },
                        },
                        load,
                        begin,
                        delete,
                    },
                },
            },
        };
    }

    /// <summary>
    /// Common way in for lands from files, ready lands and fetched ones. An empty ground is
    /// replaced without a question; a missing ground also goes straight to Replace, which then
    /// reports that the land can't be read.
    /// </summary>
    private void Load(string text)
    {
        if (Ground is not { Cubes.Count: > 0 })
        {
            Replace();
            return;
        }

        Interface.Ask(
            "Another land?", "You can come back to what stands here until you load one more. Keep it under a name to have it for longer.",
            "Load it", Replace, destroys: true);

        void Replace()
        {
            // Taken before loading, which puts other cubes in place of these.
            string? before = Ground is { Cubes.Count: > 0 } ground ? ground.Text : null;
            if (Ground?.Load(text) == true)
            {
                // Set only after a successful load. If nothing stood here, the land remembered
                // earlier stays, so loading onto an empty ground doesn't cost the player the way
                // back.
                Memory.PreviousLand = before ?? Memory.PreviousLand;
                AudioManagerArchive.Instance.playAudioSucess();
                Close();
            }
            else
            {
                Interface.Notice("This land can't be read", Roles.Failure);
            }
        }
    }

    /// <summary>
    /// Hands the text of a land to done only if the server sent it; otherwise the player reads why
    /// not and the ground stays untouched.
    /// </summary>
    private void Fetch(Button pressed, string number, Action<string> done)
    {
        pressed.Enabled = false;
        WebApi.Ask(this, "downloadVoxelMap", [new("voxel_map_id", number)], reply =>
        {
            pressed.Enabled = true;
            if (reply.IsOk)
            {
                done(reply[2]);
            }
            else
            {
                Interface.Notice(reply.Status == "NONE" ? "This land is gone already" : reply.Message, Roles.Failure);
            }
        });
    }

    /// <summary>
    /// Shows the server's message for success and failure alike, but calls done only on success, so
    /// a failed change doesn't refresh the list.
    /// </summary>
    private void Send(string action, Button pressed, IEnumerable<ExtraParam> fields, Action done)
    {
        pressed.Enabled = false;
        WebApi.Ask(this, action, fields, reply =>
        {
            pressed.Enabled = true;
            Interface.Notice(reply.Message, reply.IsOk ? Roles.Success : Roles.Failure);
            if (reply.IsOk)
            {
                done();
            }
        });
    }
}
