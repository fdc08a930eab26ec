/*
 * Offers a menu of movements from a downloaded list and plays them on the avatar at a chosen
 * speed. A choice in the menu goes out as a ShowMovement deed, while Show does the actual work: it
 * loads the list if needed, downloads the file and plays its clip. Every Show takes a new number
 * from a shared counter, and a routine that finds a higher number gives way to the newer one.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Downloads;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Asset = Kobura.Game.Downloads.JSONStreamingAssets.JSONStreamingAsset;

namespace Kobura.Game.Poses;

[PartOf(Home.Avatar)]
public sealed class DownloadedMovements : AvatarPart
{
    private static readonly (string Text, float Speed)[] Speeds =
        [.. new[] { 0.25f, 0.5f, 0.75f, 1f, 1.5f, 2f, 3f, -0.5f, -1f, -2f, -3f }.Select(static s => (Name(s), s))];

    private const float SpeedStep = 0.1f, HighestSpeed = 3f;

    /// <summary>
    /// Stays null until a list has been read. After a failed request, the next look at the menu or
    /// the next Show asks again.
    /// </summary>
    private IReadOnlyList<Asset>? _assets;
    private float _speed = 1f;
    private string _lastMovement = "";
    private int _showCount;

    internal void Show(string id, float speed) => StartRoutine(DownloadAndShow(id, speed));

    [MenuRows("POSE", "V2", Order = 3)]
    private IReadOnlyList<ActionRow> Rows()
    {
        // Loading takes time, so the menu has no rows here until it is opened again with the list
        // present.
        if (_assets is null)
        {
            StartRoutine(LoadList());
        }

        return _assets is not { Count: > 0 } all ? [] :
        [
            ActionRow.To("Downloaded", () =>
            [
                .. all.GroupBy(static a => a.asset_category)
                    .Select(g => ActionRow.To(g.Key, () => [.. g.Select(a => new ActionRow(a.asset_name, () => Choose(a.id)))], "download")),
                ActionRow.To("Speed", () =>
                [
                    new("A little faster", () => Step(SpeedStep), "plus"),
                    new("A little slower", () => Step(-SpeedStep), "minus"),
                    .. Speeds.Select(s => new ActionRow(s.Text, () => ChangeSpeed(s.Speed), "clock") { IsTicked = () => s.Speed == _speed }),
                ], "clock"),
                new ActionRow("Stop", () => Choose(""), "stop"),
            ], "download"),
        ];
    }

    protected override void OnStart()
    {
        if (Object == Avatar.Own(World)?.Object)
        {
            StartRoutine(LoadList());
        }
    }

    private static string Name(float speed) =>
        speed < 0f ? $"Backwards {MathF.Round(-speed * 100f)} %" : $"Speed {MathF.Round(speed * 100f)} %";

    private void Choose(string movement) => World.Do(new ShowMovement(_lastMovement = movement, _speed));

    // A speed of 0 is skipped, since nothing would move.
    private void Step(float by)
    {
        // Rounding removes the small errors of repeated steps, so that the speed can exactly equal
        // a listed one and get its tick. From 0.1, a step down gives 0 and is replaced by -0.1.
        float speed = MathF.Round(Math.Clamp(_speed + by, -HighestSpeed, HighestSpeed), 2);
        ChangeSpeed(speed == 0f ? by : speed);
        World.Interface.Notice(Name(_speed));
    }

    private void ChangeSpeed(float speed)
    {
        _speed = speed;
        // The last movement is sent again, since a speed reaches the avatar only together with a
        // movement.
        if (_lastMovement.Length > 0)
        {
            Choose(_lastMovement);
        }
    }

    private IEnumerable<Wait> LoadList()
    {
        var asked = WebApi.Ask("getAllAssets", null, AllStaticMemberVariable.CALL_URL_QZ());
        yield return Wait.For(asked);
        _assets = asked.IsCompletedSuccessfully ? Records.TryFromJson<JSONStreamingAssets>(asked.Result.Text)?.jsonStreamingAssets : null;
    }

    private IEnumerable<Wait> DownloadAndShow(string id, float speed)
    {
        int shown = ++_showCount;
        if (_assets is null)
        {
            // Other players' avatars wait for their turn to fetch the list, while the own avatar
            // loads it at once.
            yield return Wait.Until(() => IsOwn || World.Get<FetchPace>().TryTake());
            yield return Wait.Run(LoadList());
        }

        if (_assets?.FirstOrDefault(a => a.id == id) is not { } asset)
        {
            // Reached for an id that isn't in the list, and also when there is no list. Either way
            // the present movement ends.
            Body.setAnimationBool("Stream/Anim", false);
            yield break;
        }

        var got = StreamingAssets.Get(asset);
        yield return Wait.For(got);
        // The download may have been overtaken by a newer request, whose movement must not be
        // replaced by this one.
        if (shown != _showCount || got is not { IsCompletedSuccessfully: true, Result: { } file } || MovementBundle.Read(asset.id, file) is not { } clip)
        {
            yield break;
        }

        asset.asset_speed = speed;
        Body.playCustomAnimation(asset, clip);

        // Other players' avatars are moved by their own games, which know when the movement ends.
        if (Body.m_Animator is { IsLed: true })
        {
            yield break;
        }

        // A clip of 2 seconds at a speed of 0.5 lasts 4 seconds. Looping and backward movements go
        // on until the avatar walks or another one is shown.
        float left = clip.Loops || speed < 0f ? float.PositiveInfinity : clip.Length / speed;
        for (; left > 0f && shown == _showCount && (Body.m_Capsule?.WalkVelocity ?? Vector3.Zero) == Vector3.Zero; left -= World.Time.Delta)
        {
            yield return Wait.Frame;
        }

        // An overtaken routine must not switch off the movement that replaced its own.
        if (shown == _showCount)
        {
            Body.setAnimationBool("Stream/Anim", false);
        }
    }
}
