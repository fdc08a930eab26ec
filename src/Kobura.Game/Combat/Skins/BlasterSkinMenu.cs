/*
 * Lets players put their own pictures on the sides of their blasters. Choose reads a picture file
 * into _file and _smallFile, from which the page of creations stores a new skin; applying or
 * clearing one goes through Do, which asks the server and then reloads the pictures on the
 * player's own avatar. SaveTemplate goes the other way and writes a drawing of the chosen blaster
 * to paint on. Slow work on files runs in tasks, while routines wait for it and touch the
 * interface.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Customization.Painting;
using Kobura.Game.Player;
using Kobura.Game.UserContent;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

[Screen("blaster-skins")]
public sealed class BlasterSkinMenu : SideMenu
{
    private const int LongestSidePixels = 512, SmallSidePixels = 256;

    private static readonly MenuDoor Entrance = new("blaster-skins", "Paint your blasters", "paint");

    private readonly DropDown _blaster = new([.. Blasters.Select(static b => b.Title)]) { Name = "blaster", Grow = 1f };
    /// <summary>
    /// The index is sent to the server as weapon_index, 0 for right and 1 for left, so the order is
    /// part of the request.
    /// </summary>
    private readonly DropDown _side = new(["Right side", "Left side"]) { Name = "side", Grow = 1f };
    private readonly Image _preview = new() { Name = "preview", Height = 90f, Visible = false };
    /// <summary>
    /// The same picture in two sizes, both null until one has been read. A failed read leaves the
    /// former picture in place.
    /// </summary>
    private byte[]? _file, _smallFile;

    /// <summary>
    /// Barrelled tools that need no loading. The drop-down is filled from this same list, so its
    /// index finds the tool again in Chosen; both need the same filter and order.
    /// </summary>
    private static IReadOnlyList<CarriedTool> Blasters => [.. CarriedTool.All.Where(static t => t is { Barrel: not null, NeedsLoading: false })];

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    private CarriedTool Chosen => Blasters[_blaster.Index];

    [MenuRows("BLASTER", "V1", Order = 4)]
    [MenuRows("UTIL_LVL2_FIGHT", "V1", Order = 5)]
    private static IReadOnlyList<ActionRow> Rows() => [new(Entrance.Title, static () => Open(GameState.World, Entrance), Entrance.Icon)];

    protected override Widget Content()
    {
        // Present is asked when it is needed, so it hands over the picture chosen last and not the
        // one from when the page was built.
        var skins = new CreationsPage(this, BlasterSkins.Kind, "paint", "Name of this picture", "Put it on")
        {
            Grow = 1f,
            Present = () => _file,
            TakePicture = Preview,
            Apply = (skin, _) =>
            {
                Do(
                    "applyStreamingWeaponTexture", new("id", skin.Id.ToString(CultureInfo.InvariantCulture)),
                    new("weapon", Chosen.Name), new("weapon_index", _side.Index.ToString(CultureInfo.InvariantCulture)));
                // Returned before the server has answered; whether it worked is told later by the
                // notice in Do.
                return true;
            },
            EmptyText = "Choose a picture, then give it a name here to keep it.",
        };
        skins.List();
        return new Column
        {
            Gap = 10f,
            Children =
            {
                new Row
                {
                    Gap = 8f,
                    Children =
                    {
                        _blaster,
                        _side,
                        new Button("", () => Do("clearCustomizedWeapon", new ExtraParam("weapon", Chosen.Name)), Roles.Quiet, "trash")
                        {
                            Name = "clear", Tip = "Take the pictures off this blaster",
                        },
                    },
                },
                new Row
                {
                    Gap = 8f,
                    Children =
                    {
                        new Button("Choose a picture", Choose, icon: "picture") { Name = "choose", Grow = 1f },
                        new Button("Template", SaveTemplate, icon: "down") { Name = "template", Tip = "A picture of this blaster to paint on" },
                    },
                },
                _preview,
                skins,
            },
        };
    }

    /// <summary>
    /// Sends one request and shows the server's message, good or bad. The pictures are loaded again
    /// only after a success, and only if the player has an avatar with BlasterSkins just then.
    /// </summary>
    private void Do(string action, params ExtraParam[] fields) => WebApi.Ask(this, action, fields, reply =>
    {
        Interface.Notice(reply.Message, reply.IsOk ? Roles.Success : Roles.Failure);
        if (reply.IsOk)
        {
            AudioManagerArchive.Instance.playImpactReputationGained();
            Avatar.Own(World)?.Object.Get<BlasterSkins>()?.LoadPictures();
        }
        else
        {
            AudioManagerArchive.Instance.playImpactReputationLost();
        }
    });

    private void Choose()
    {
        Interface.FilePicker.PickPicture(path =>
        {
            // No path means that nothing was picked, and all stays as it was.
            if (path is not null)
            {
                StartRoutine(Read(path));
            }
        });
    }

    private IEnumerable<Wait> Read(string path)
    {
        // Reading, decoding and scaling can take longer than a frame, so they run beside the game.
        // A file that can't be decoded gives null; one that can't be opened makes the task fail.
        var read = Task.Run(() => PictureFiles.Decode(File.ReadAllBytes(path)) is { } picture ? PictureFiles.Fit(picture, LongestSidePixels) : null);
        yield return Wait.For(read);
        // Catches both cases. Success is tested first, because asking a failed task for its Result
        // would throw.
        if (read is not { IsCompletedSuccessfully: true, Result: { } fitted })
        {
            Interface.Notice("This picture can't be read", Roles.Failure);
            yield break;
        }

        (_file, _smallFile) = (PictureFiles.EncodeJpeg(fitted), PictureFiles.EncodeJpeg(PictureFiles.Fit(fitted, SmallSidePixels)));
        (_preview.Texture, _preview.Visible) = (new Texture(fitted, "skin"), true);
    }

    /// <summary>
    /// Hands over the small picture at once, or null before any was chosen. The yield only gives it
    /// the form of a routine that the page expects.
    /// </summary>
    private IEnumerable<Wait> Preview(Action<byte[]?> done)
    {
        done(_smallFile);
        yield break;
    }

    private void SaveTemplate()
    {
        // A blaster without a template of its own is drawn as the common loose one.
        var toy = World.Spawn(Chosen.LentTemplate.Length > 0 ? Chosen.LentTemplate : "loose/blaster");
        var picture = BlasterSide.DrawTemplate(toy);
        // The toy is needed only while it is drawn; the picture holds its own pixels, so the toy
        // can go before the file is written.
        toy.Destroy();
        StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            // Read here and not inside the task, as the player may choose another blaster while
            // the file is being written.
            string name = Chosen.Title;
            var written = Task.Run(() => Template.Write(name, picture!, null));
            yield return Wait.For(written);
            Interface.Notice(
                written.IsCompletedSuccessfully ? $"Saved in \"{written.Result}\"" : "This machine could not store it",
                written.IsCompletedSuccessfully ? Roles.Success : Roles.Failure);
        }
    }
}
