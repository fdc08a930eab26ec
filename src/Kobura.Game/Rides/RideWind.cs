/*
 * Gives the player a feeling of speed on a ride through wind noise, flying specks and a wider
 * view. OnLateFrame measures and smooths the speed, turns it into a share from 0 to 1 and passes
 * that to the camera, PlayWind and BlowSpecks. The sound and the specks are created at first use.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Rides;

[PartOf(Home.OwnAvatar)]
public sealed class RideWind : AvatarPart
{
    private const float BreezeMetresPerSecond = 4f, StormMetresPerSecond = 14f;

    private const float TeleportMetresPerSecond = 40f;

    private const float MostWideningDegrees = 9f;

    private SoundSource? _sound;
    private ParticleEmitter? _specks;
    private Vector3 _lastPosition;
    private float _smoothSpeed;

    protected override void OnLateFrame(float seconds)
    {
        var way = Transform.Position - _lastPosition;
        _lastPosition = Transform.Position;
        float speed = Object.Get<Rider>()?.Carrier is Ride ? way.Length() / MathF.Max(seconds, 0.001f) : 0f;
        // Closes about 63 percent of the difference in 0.35 seconds, whatever the frame rate. A
        // jump faster than 40 metres a second counts as standing still, so a teleport makes no
        // storm.
        _smoothSpeed += ((speed > TeleportMetresPerSecond ? 0f : speed) - _smoothSpeed) * (1f - MathF.Exp(-seconds / 0.35f));
        // Skips the work until the first ride. Once the sound exists, the code goes on, so that
        // the view and the wind return to zero after getting off.
        if (_smoothSpeed < 0.1f && _sound is null)
        {
            return;
        }

        // 4 metres a second give 0, 9 give 0.5 and 14 give 1. At 9, the view is 4.5 degrees wider.
        float part = Math.Clamp((_smoothSpeed - BreezeMetresPerSecond) / (StormMetresPerSecond - BreezeMetresPerSecond), 0f, 1f);
        UIOptions.Instance.mainCamera1?.Object.Get<FollowCamera>()?.ExtraViewDegrees = part * MostWideningDegrees;
        PlayWind(part);
        BlowSpecks(part, way);
    }

    private void PlayWind(float part)
    {
        _sound ??= Object.AddChild("Wind").Add<SoundSource>(static s => (s.Sound, s.PlaysAtStart) = (AudioManagerArchive.Instance.Sounds["rideWind"], false));
        (_sound.Volume, _sound.Pitch) = (part, 0.8f + (part * 0.4f));
        // Starts or stops the sound just when its state has to change, not in each frame.
        if (part > 0f != _sound.IsPlaying)
        {
            if (part > 0f)
            {
                _sound.Play();
            }
            else
            {
                _sound.Stop();
            }
        }
    }

    private void BlowSpecks(float part, Vector3 way)
    {
        _specks ??= World.ActiveScene.Add("Wind").Add<ParticleEmitter>(static p =>
        {
            (p.LifeSeconds, p.StartSpeed, p.MostTiltDegrees, p.StreakSeconds) = (0.9f, 4f, 2f, 0.22f);
            (p.StartBoxSize, p.StartSize, p.EndSize) = (new Vector3(9f, 5f, 6f), 0.014f, 0.01f);
            (p.StartColor, p.EndColor) = (Color.White.WithAlpha(0.5f), Color.White.WithAlpha(0f));
        });
        (_specks.ParticlesPerSecond, _specks.IsEmitting) = (part * 40f, part > 0.1f);
        // A way of almost no length has no direction to normalize, so the specks stay where they
        // were.
        if (_specks.IsEmitting && way.LengthSquared() > 1e-5f)
        {
            way = Vector3.Normalize(way);
            _specks.Transform.SetPositionAndRotation(Transform.Position + Vector3.UnitY + (way * 8f), Angles.Between(Vector3.UnitY, -way));
        }
    }

    /// <summary>
    /// The specks are placed in the scene and not below the player's object, so they have to be
    /// destroyed here.
    /// </summary>
    protected override void OnDestroy() => _specks?.Object.Destroy();
}
