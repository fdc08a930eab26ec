using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage.Audio;
using Kobura.Stage.Things;

namespace Kobura.Game.Mysteries;

/// <summary>
/// Truffle the pig. She follows the player after they have stayed beside her for a while. While the player talks to somebody, she sniffs around that
/// person.
/// </summary>
public sealed class QVR_PetAutoFollow : Component
{
    // Metres within which the player must stay before the pig follows.
    private const float activationDistance = 2.5f;

    // Seconds that the player must stay beside the pig before she follows.
    private const float requiredTime = 5f;

    // Metres that the pig keeps from the player.
    private const float followDistance = 2f;

    // Seconds between two updates of the pig's goal.
    private const float updateRate = 0.1f;

    private const float SniffMetres = 2f;

    private const float SniffSeconds = 5f;

    // Metres between two sounds of the pig's steps.
    private const float Step = 0.34f;

    private NavAgent _agent = null!;
    private float _secondsNearPlayer, _secondsUntilUpdate, _restSeconds, _metresSinceSound;
    private Vector3 _lastPosition;
    private Vector3? _sniffedPlace;

    public bool isFollowing { get; private set; }

    protected override void OnStart()
    {
        float pace = Object.Get<Animal>()?.Kind.Clip("walk").GroundVelocity.Z ?? 1f;
        _agent = Object.Add<NavAgent>(a => (a.Speed, a.Radius, a.TurnDegreesPerSecond, a.StoppingDistance) = (pace * 1.7f, 0.15f, 300f, followDistance));
        _lastPosition = Transform.Position;
    }

    protected override void OnFrame(float seconds)
    {
        Sound();
        if (Avatar.Own(World)?.Object is not { } player)
        {
            return;
        }

        _secondsUntilUpdate -= seconds;
        var heart = DialogueManager.Instance.IsConversationActive && DialogueManager.Instance.Conversant is { } other && other != player
            ? other.Transform.Position
            : (Vector3?)null;
        if (isFollowing && heart is { } around)
        {
            Sniff(around, seconds);
        }
        else if (isFollowing)
        {
            _sniffedPlace = null;
            _agent.StoppingDistance = followDistance;
            if (_secondsUntilUpdate <= 0f)
            {
                _secondsUntilUpdate = updateRate;
                _agent.Destination = player.Transform.Position;
            }
        }
        else
        {
            _secondsNearPlayer = Vector3.Distance(player.Transform.Position, Transform.Position) < activationDistance ? _secondsNearPlayer + seconds : 0f;
            if (_secondsNearPlayer >= requiredTime)
            {
                isFollowing = true;
                Object.Get<Animal>()?.Do("greet");
            }
        }
    }

    private void Sniff(Vector3 around, float seconds)
    {
        _restSeconds = _agent.HasArrived ? _restSeconds + seconds : 0f;
        if (_sniffedPlace is null || _restSeconds >= SniffSeconds)
        {
            _restSeconds = 0f;
            var (sin, cos) = MathF.SinCos(World.Random.NextSingle() * MathF.Tau);
            _sniffedPlace = around + (new Vector3(sin, 0f, cos) * SniffMetres * MathF.Sqrt(World.Random.NextSingle()));
            (_agent.StoppingDistance, _agent.Destination) = (0.1f, _sniffedPlace);
        }
    }

    private void Sound()
    {
        _metresSinceSound += Vector3.Distance(_lastPosition, Transform.Position);
        _lastPosition = Transform.Position;
        if (_metresSinceSound > Step)
        {
            _metresSinceSound = 0f;
            AudioManagerArchive.Instance.PlayAt("qvr_sounds/PIG_WALK_SOUND_01", Transform.Position, 0.5f);
        }
    }
}
