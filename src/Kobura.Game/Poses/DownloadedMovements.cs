using Kobura.Engine;
using Kobura.Game.Customization.Motions;
using Kobura.Game.Foundation;
using Kobura.Game.Player;
using Kobura.Game.Resources.Downloads;
using Kobura.Protocol;
using Asset = Kobura.Game.Resources.Downloads.JSONStreamingAssets.JSONStreamingAsset;

namespace Kobura.Game.Poses;

/// <summary>Lets the avatar show movements that the player has downloaded in the start menu.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class DownloadedMovements : AvatarPart
{
    private IReadOnlyList<Asset> _all = [];
    private int _shown;

    protected override void OnStart() => WebApi.Ask(this, "getAllAssets", null, reply =>
        _all = [.. Records.TryFromJson<JSONStreamingAssets>(reply.Text)?.jsonStreamingAssets.Where(static a => a.animation_type == 1 && StreamingAssets.Store.Has(a.id)) ?? []],
        AllStaticMemberVariable.CALL_URL_QZ());

    [MenuRows("POSE", "V3", Order = 1)]
    private IReadOnlyList<ActionRow> Rows() => _all.Count == 0 ? [] : [ActionRow.To("Downloaded", () => [.. _all.Select(a => new ActionRow(a.asset_name, () => StartRoutine(Show(a))))], "download")];

    private IEnumerable<Wait> Show(Asset asset)
    {
        int shown = ++_shown;
        var got = StreamingAssets.Get(asset);
        yield return Wait.For(got);
        if (shown != _shown || got is not { IsCompletedSuccessfully: true, Result: { } file } || MovementBundle.Read(asset.id, file) is not { } clip)
        {
            yield break;
        }

        Body.playCustomAnimation(asset, clip);

        // It lasts as long as the player stands still.
        float left = clip.Loops ? float.PositiveInfinity : clip.Length / Math.Clamp(asset.asset_speed, 0.25f, 4f);
        for (; left > 0f && shown == _shown && Body.m_Capsule is not { Walk.X: not 0f }; left -= World.Time.Delta)
        {
            yield return Wait.Frame;
        }

        if (shown == _shown)
        {
            Body.setAnimationBool("Stream/Anim", false);
        }
    }
}
