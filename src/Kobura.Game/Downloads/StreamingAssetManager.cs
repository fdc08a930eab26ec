/*
 * Lets the player browse the server's movements and try them on their own avatar. OnBuilt asks for
 * the list, ShowKind filters it into _shown, and Choose downloads a movement, reads it into a clip
 * and plays it. Downloads and waits can outlast a choice, so each choice takes a number from
 * _latestChoice, and steps with an outdated number end without touching the newer choice. Stop
 * raises the number too, so pending steps end quietly once the screen is hidden.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Asset = Kobura.Game.Downloads.JSONStreamingAssets.JSONStreamingAsset;

namespace Kobura.Game.Downloads;

[Screen("movements")]
[MenuDoor("Movements", "pose", Order = 30, IsInStartMenu = true)]
public sealed partial class StreamingAssetManager : SideMenu
{
    private const string PlayParameter = "Stream/Anim";
    private IReadOnlyList<Asset> _all = [];
    private IReadOnlyList<Asset> _shown = [];
    private Asset? _playing, _loading;
    private int _latestChoice;

    protected override string Title => "Movements";

    protected override string Icon => "pose";

    protected override void OnBuilt()
    {
        _kinds.Changed = _ => ShowKind();
        Ask();
    }

    protected override void OnHidden()
    {
        Stop();
        base.OnHidden();
    }

    private static async Task<bool> Fetch(Asset asset) => await StreamingAssets.Get(asset).ConfigureAwait(false) is not null;

    private void Ask()
    {
        Show(new Spinner { Anchor = Anchor.Center });
        WebApi.Ask(this, "getAllAssets", null, reply =>
        {
            if (Records.TryFromJson<JSONStreamingAssets>(reply.Text) is not { } list)
            {
                Show(BlankState.Failed("The list of movements can't be reached.", Ask));
                return;
            }

            _all = list.jsonStreamingAssets;
            foreach (string kind in _all.Select(static a => a.asset_category).Distinct())
            {
                _kinds.Add(kind);
            }

            _kinds.Visible = _all.Count > 0;
            ShowKind();
            if (AllStaticMemberVariable.AISettings.DOWNLOAD_ASSETS_IMMEDIATELLY_ALL() == 1)
            {
                _bar.Start();
            }
        }, AllStaticMemberVariable.CALL_URL_QZ());
    }

    private void ShowKind()
    {
        // The tab's own text is the filter, so it must equal the asset_category exactly.
        string kind = ((Button)_kinds.Children[_kinds.Index]).Text;
        _shown = [.. _all.Where(a => _kinds.Index == 0 || a.asset_category == kind)];
        // The empty widget takes the place of the spinner or an earlier message.
        Show(_all.Count == 0 ? new BlankState("pose", "Nothing here yet", "Your server has no movements to download.") : new Widget());
        _list.Show(_shown, Entry);
        ShowCount();
    }

    private void ShowCount()
    {
        _bar.Show(_all.Count(static a => StreamingAssets.Store.Has(a.id)), _all.Count);
        _list.Refresh();
    }

    private void Choose(Asset asset)
    {
        // A second press on the playing row works as its stop button.
        if (asset == _playing)
        {
            Stop();
            return;
        }

        int asked = ++_latestChoice;
        StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            _loading = asset;
            _list.Refresh();
            var got = StreamingAssets.Get(asset);
            yield return Wait.For(got);
            // An outdated choice leaves _loading alone, since it may belong to a newer choice by
            // now. ShowCount runs in both cases, because the file may have been stored.
            _loading = asked == _latestChoice ? null : _loading;
            ShowCount();
            if (asked != _latestChoice)
            {
                yield break;
            }

            // Result is read after the success check, as it would throw for a failed task.
            if (got is { IsCompletedSuccessfully: true, Result: { } file } && MovementBundle.Read(asset.id, file) is { } clip)
            {
                float speed = Math.Clamp(asset.asset_speed, 0.25f, 4f);
                Play(asset, clip, speed);
                // A looping clip has no end to wait for; it plays on until Stop or another choice.
                if (clip.Loops)
                {
                    yield break;
                }

                // A clip of 3 seconds at speed 2 is over after 1.5. By then another choice may be
                // playing, hence the check before Stop.
                yield return Wait.Seconds(clip.Length / speed);
                if (asked == _latestChoice)
                {
                    Stop();
                }
            }
            else
            {
                AudioManagerArchive.Instance.playEffectError();
                Interface.Notice($"\"{asset.asset_name}\" could not be fetched", Roles.Failure);
            }
        }
    }

    private void Play(Asset asset, Clip clip, float speed)
    {
        _playing = asset;
        _list.Refresh();
        if (Avatar.Own(World)?.Object.Get<Animator>() is { } animator)
        {
            // The clip goes into the streamed slot first, so that the state started below finds it
            // there.
            animator.Override(PersonController.StreamedSlot, clip);
            animator.SetFloat("Stream/AnimSpeed", speed);
            animator.SetBool(PlayParameter, true);
            animator.Play("Streamed");
        }
    }

    private void Stop()
    {
        _playing = _loading = null;
        _latestChoice++;
        _list.Refresh();
        Avatar.Own(World)?.Object.Get<Animator>()?.SetBool(PlayParameter, false);
    }

    private void Show(Widget state)
    {
        _state.Children.Clear();
        _state.Children.Add(state);
    }
}
