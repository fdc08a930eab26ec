using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Interface;
using Kobura.Game.Interface.Lists;
using Kobura.Game.Resources.Saves;
using Kobura.Game.UserContent;

namespace Kobura.Game.Customization.Handmade;

/// <summary>Things to wear that the craft club and other players built from simple shapes.</summary>
[Screen("handmade")]
[MenuDoor("Handmade things", "star", "Built from simple shapes, to wear", Order = 23)]
public sealed class HandmadeMenu : SideMenu
{
    private readonly Tabs _tabs = new(["Craft club", "Online"]);
    private readonly ScrollList _club = new() { Name = "craft-club", Grow = 1f };

    protected override string Title => "Handmade things";

    protected override string Icon => "star";

    protected override string View => "UNIFORM";

    protected override IReadOnlyList<(string View, string Icon, string Tip)> Views => [("FACE", "smile", "Face"), ("UNIFORM", "shirt", "Clothes"), ("FAR", "person", "From afar")];

    protected override Widget Content()
    {
        var online = new CreationsPage(this, "handmade", "star", "", "Wear it")
        {
            Visible = false,
            Apply = (thing, file) =>
            {
                string name = thing.Id.ToString(CultureInfo.InvariantCulture);
                if (World.Get<HandmadeThings>().Keep(name, file) is null)
                {
                    return false;
                }

                Toggle(name, thing.Name);
                return true;
            },
            Nothing = "What players have built stands under \"Everybody's\".",
            IsShared = true,
        };
        PictureCard.Shape(_club, hasCaptions: false);
        _club.Show(HandmadeThings.Club, CardOf);
        _tabs.Changed = tab =>
        {
            AudioManagerArchive.Instance.playAudioClick();
            (_club.Visible, online.Visible) = (tab == 0, tab == 1);
            if (tab == 1)
            {
                online.List();
            }
        };
        return new Column { Gap = 12f, Children = { _tabs, new Widget { Grow = 1f, Children = { _club, online } } } };
    }

    private PictureCard CardOf(string name)
    {
        string title = HandmadeThings.OfClub(name)!.item.rootName;
        return new PictureCard(World.Get<WardrobePictures>().OfHandmade(name), "star", title, "", () =>
        {
            AudioManagerArchive.Instance.playAudioClick();
            Toggle(name, title);
            _club.Refresh();
        })
        { Selected = SaveGame.Instance.doesAsset20Exists(name, "") };
    }

    /// <summary>Puts one on the avatar, or takes it off.</summary>
    private void Toggle(string name, string title)
    {
        var save = SaveGame.Instance;
        if (save.doesAsset20Exists(name, ""))
        {
            save.removeNewAsset20(name, "");
        }
        else if (World.Get<HandmadeThings>().HasRoom(save.getKoburasEquipment().ASSET_EQUIPS_2_0, new Asset20 { asset_id = name }))
        {
            save.saveNewAsset20(new Asset20 { asset_id = name, assetName = title }, singleHair: false);
        }
        else
        {
            Interface.Notice("That is too much at once. Take something off first.", Roles.Failure);
            return;
        }

        save.autoSaveReturn();
        MenuAvatar.Show(World);
    }
}
