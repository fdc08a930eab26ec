using System.Globalization;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.SmallAvatars;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Saves the avatar's clothes in one of nine places and replaces the look there. Fields: "slot", from 1; "equipment", Base64 of the record; "avatar",
/// its picture; "empty", 1 if the place was empty when the player chose it. Reply: OK.
/// </summary>
[Large]
public sealed class CopyCurrentAvatarToSlot(KoburaDb db, Closet closet, CreationStore creations, TimedGifts gifts) : WebAction
{
    private string _picture = "";

    public override void Prepare(Ask ask) => _picture = ask.Picture("avatar");

    public override async Task<string> Run(Ask ask)
    {
        int slot = await db.RequestedSlot(ask, gifts);
        string worn = await closet.ReadEquipment(ask);
        if (await db.LookIdInSlot(ask, slot) is { } kept)
        {
            if (ask.Optional("empty") == "1")
            {
                throw new Refusal("A look hangs there since a moment ago. Look at it first");
            }

            await creations.Replace(ask.Player, AvatarSlots.Kind, kept, worn, _picture);
            return Reply.Ok();
        }

        string name = slot.ToString(CultureInfo.InvariantCulture);
        var draft = new CreationDraft(name, worn, _picture) { Category = name };
        return await creations.Upload(ask.Player, AvatarSlots.Kind, ask.SharedEdition(AvatarSlots.Kind), draft) is null
            ? Reply.Fail("All places are taken") : Reply.Ok();
    }
}
