/*
 * Remembers which torch the player's avatar has lit and passes its key to TakenUp, or an empty key
 * when it goes out. The torch key, the menu rows and the start of a scene all end in Light, so
 * _lit and the thing in the hand change together. Light refuses a torch while CheckTorch fails,
 * but putting one away works regardless.
 */
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Customization;

[PartOf(Home.OwnAvatar)]
public sealed class Flashlight : AvatarPart
{
    // The key only switches through the strong and the soft torch, which are first in the table.
    private const int KeyTorchCount = 2;

    private static readonly (string, string)[] Keys = [("Torch", "Torch")];

    [Listed(Order = 90)]
    private static readonly KeyHints Hints = new(static avatar => avatar.Get<Flashlight>() is { _lit: not null } ? Keys : null);

    private ActionOption? _lit;

    public void Switch()
    {
        // Nothing lit gives 0, the first torch 1 and the second 2, which is no longer below
        // KeyTorchCount and so means out. A later torch, lit from the menu, gives more than 2 and
        // goes out as well.
        int next = _lit is null ? 0 : WornTorch.All.TakeWhile(t => t != _lit).Count() + 1;
        if (Light(next < KeyTorchCount ? WornTorch.All[next] : null))
        {
            AudioManagerArchive.Instance.playAudioClick();
            if (_lit is not null)
            {
                World.Interface.Notice(_lit.Text);
            }
        }
    }

    [MenuRows("UTIL_LVL5", "V4")]
    private IReadOnlyList<ActionRow> Rows() =>
    [
        new("Put away", () => Light(null), "close"),
        .. WornTorch.All.Select(t => new ActionRow(t.Text, () => Light(t), t.Icon)),
    ];

    protected override void OnStart()
    {
        if (Tale.Now.HasManyPlaces && Tale.At(World.ActiveScene.Name) == Tale.Now && StoryDays.Instance.IsNight && DialogueManager.Instance.Lua.IsTrue("MiyaneHas/Flashlight"))
        {
            Light(WornTorch.All[0]);
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (World.Input.WasPressed("Torch"))
        {
            Switch();
        }
    }

    /// <returns>False if the player has no torch yet.</returns>
    private bool Light(ActionOption? torch)
    {
        if (torch is not null && !Torchlight.CheckTorch())
        {
            return false;
        }

        _lit = torch;
        Object.Get<TakenUp>()?.Light(torch?.Key ?? "");
        return true;
    }
}
