/*
 * Offers nine places on the server that can each hold a whole look with its picture. List clears
 * the choice and fetches the pictures, Press chooses a slot unless it is locked, and Keep and Wear
 * act on the chosen one. A look that was saved or loaded ends in Done, which lists again so that
 * the pictures match the server. The steps share _chosen and _pictures.
 */
using System.Globalization;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.SmallAvatars;
using Kobura.Game.Start;
using Kobura.Protocol.SmallAvatars;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Dressing;

/// <summary>Slots on the server for whole looks.</summary>
public sealed partial class AvatarSlotManager : Column
{
    private const int SlotCount = 9, FreeSlots = 3, RunesToOpen = 3;

    private readonly SideMenu _owner;
    private readonly Action<EquippedKobura> _putOn;
    private string[] _pictures = [];
    // Slots count from 1; 0 stands for none.
    private int _chosen;

    public AvatarSlotManager(SideMenu owner, Action<EquippedKobura> putOn)
    {
        (_owner, _putOn) = (owner, putOn);
        Build();
    }

    private static bool GoesByLevel => EditionHas.SmallFigures;

    /// <summary>
    /// Slots 1 to 3 are open to everybody. Slots 4 to 9 need a level or a number of Runes,
    /// depending on the edition.
    /// </summary>
    private static bool IsLocked(int slot) => slot > FreeSlots && (GoesByLevel ? Figure.Level < Levels.FullAccessLevel : Stage.Saves.Runes.Total < RunesToOpen);

    public void List()
    {
        Choose(0);
        _owner.Send("get3AvatarSlotsV2", this, reply =>
        {
            // The first field is no picture; without it, index 0 belongs to slot 1.
            _pictures = reply.Fields[1..];
            _list.Refresh(SlotCount);
        });
    }

    private void Choose(int slot)
    {
        _chosen = slot;
        Describe();
    }

    private void Press(int slot)
    {
        if (IsLocked(slot))
        {
            AudioManagerArchive.Instance.playImpactReputationLost();
            _owner.Interface.Notice(GoesByLevel ? $"Reach level {Levels.FullAccessLevel} for this place" : $"You need at least {RunesToOpen} Runes", Roles.Failure);
            return;
        }

        Choose(slot);
    }

    /// <summary>
    /// Needs a slot from 1 up. A slot beyond the end of the reply counts as empty.
    /// </summary>
    private string PictureIn(int slot) => slot <= _pictures.Length ? _pictures[slot - 1] : "";

    private void Keep()
    {
        if (PictureIn(_chosen).Length > 0)
        {
            _owner.Interface.Ask("Replace it?", "The look that hangs here is gone then.", "Replace", Send, "Keep", destroys: true);
        }
        else
        {
            Send();
        }
    }

    private void Send()
    {
        // Both are read before the picture is taken, as the routine ends later and the choice may
        // have changed by then.
        var (slot, isEmpty) = (_chosen, PictureIn(_chosen).Length == 0);
        // Stays off until the picture is there, so that a second press can't start another one.
        _actions.Enabled = false;
        _owner.StartRoutine(Portrait.Take(_owner.World, Portrait.Whole, picture =>
        {
            _actions.Enabled = true;
            if (picture is null)
            {
                _owner.Interface.Notice("The picture could not be taken", Roles.Failure);
                return;
            }

            // Wear undoes this in reverse order: Base64, then UTF-8, then the look.
            string look = Convert.ToBase64String(Encoding.UTF8.GetBytes(AvatarStyle.Current.OwnLook()));
            _owner.Send(
                "copyCurrentAvatarToSlot", _actions, _ => Done("Saved"),
                [Field(slot), new("equipment", look), new("avatar", Convert.ToBase64String(picture)), new("empty", isEmpty ? "1" : "0")], refused: List);
        }));
    }

    private void Wear()
    {
        _owner.Send("useAvatarFromSlot", _actions, reply =>
        {
            // If no look can be read from the reply, nothing is put on and no success is told.
            if (AvatarStyle.Read(Encoding.UTF8.GetString(Convert.FromBase64String(reply[1])))?.ToWorn() is { } worn)
            {
                _putOn(worn);
                Done("Loaded");
            }
        }, [Field(_chosen)]);
    }

    private void Done(string text)
    {
        AudioManagerArchive.Instance.playImpactReputationGained();
        _owner.Interface.Notice(text, Roles.Success);
        List();
    }

    private static ExtraParam Field(int slot) => new("slot", slot.ToString(CultureInfo.InvariantCulture));
}
