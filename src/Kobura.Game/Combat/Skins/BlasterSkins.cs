/*
 * Watches the thing in the avatar's hand and, when it changes, asks the web service which pictures
 * the player applied to that tool. A routine for each numbered answer fetches and decodes the
 * picture, then covers one side of the blaster with it. Replies and downloads arrive late, so both
 * compare the thing they began with against _held and do nothing once it has changed.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.UserContent;
using Kobura.Stage;

namespace Kobura.Game.Combat;

/// <summary>Shows the player's own pictures on the blaster in the hand. Other players don't see them.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class BlasterSkins : AvatarPart
{
    public const string Kind = "blaster-skin";

    private readonly SceneObject?[] _sides = new SceneObject?[2];
    private SceneObject? _held;

    public void LoadPictures()
    {
        var (held, tool) = (_held, Object.Get<ToolBelt>()?.InHand);
        if (held is null || tool?.Barrel is null)
        {
            return;
        }

        WebApi.Ask(this, "loadMyAppliedStreamingWeaponTextures", [new("weapon", tool.Name)], reply =>
        {
            // Side 0 reads answer 1 and side 1, the left one, reads answer 2. An answer of "0" or
            // without a number leaves that side bare.
            for (int i = 0; reply.IsOk && held == _held && i < _sides.Length; i++)
            {
                _sides[i]?.Destroy();
                _sides[i] = null;
                if (SharedFiles.IsNumber(reply[i + 1]) && reply[i + 1] != "0")
                {
                    StartRoutine(Show(held, i, reply[i + 1]));
                }
            }
        });
    }

    protected override void OnFrame(float seconds)
    {
        if (Object.Get<ToolBelt>()?.ThingInHand is var now && now != _held)
        {
            _held = now;
            LoadPictures();
        }
    }

    private IEnumerable<Wait> Show(SceneObject held, int side, string skin)
    {
        // Fetching and decoding run on the thread pool, so frames go on meanwhile.
        var fetched = Task.Run(async () => await CreationLibrary.Fetch(Kind, skin).ConfigureAwait(false) is { } file ? PictureFiles.Decode(file) : null);
        yield return Wait.For(fetched);
        if (fetched is { IsCompletedSuccessfully: true, Result: { } picture } && held == _held && !held.IsDestroyed)
        {
            _sides[side]?.Destroy();
            _sides[side] = BlasterSide.Cover(held, isLeft: side == 1, picture);
        }
    }
}
