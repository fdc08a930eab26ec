/*
 * Builds a row with two drop-downs and a button that asks the server to link outfits. The choices
 * are read at the moment of the click, and the server's reply is shown as a notice in either case.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Painting;

/// <summary>For administrators: links the worn outfit with another one, so that they share paintings. If they are linked already, the server removes the link.</summary>
internal sealed class OutfitLinks : Row
{
    public OutfitLinks(SideMenu owner)
    {
        // Kept as a list in the order of the drop-down, because its index is used to find the key
        // of the chosen outfit.
        var outfits = Wearables.All.Where(static w => w.type == "UNIFORM").ToList();
        var other = new DropDown([.. outfits.Select(static w => w.name)]) { Name = "other-outfit", Grow = 1f };
        // The whole cloth stands in front, so entry n means ClothMaterial.All[n - 1]: index 3
        // sends "sleeves".
        var material = new DropDown(["The whole cloth", .. ClothMaterial.All.Select(static m => m.Name)]) { Name = "link-material", Width = 150f };
        var link = new Button("", null, Roles.Button, "link") { Name = "link-outfits", Tip = "Share paintings" };
        link.Clicked = () =>
        {
            // Off until the reply arrives, because a second request for the same pair would undo
            // the first.
            link.Enabled = false;
            WebApi.Ask(owner, "createAlternative",
            [
                new("outfit_id", SaveGame.Instance.getOutfitKey()),
                new("alternative_outfit_id", outfits[other.Index].key),
                new("material", material.Index > 0 ? ClothMaterial.All[material.Index - 1].Word : ""),
            ], reply =>
            {
                link.Enabled = true;
                owner.Interface.Notice(reply.Message, reply.IsOk ? Roles.Success : Roles.Failure);
            });
        };
        (Gap, Across) = (8f, Align.Center);
        Children.Add(other);
        Children.Add(material);
        Children.Add(link);
    }
}
