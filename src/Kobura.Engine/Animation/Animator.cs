using System.Numerics;

namespace Kobura.Engine;

/// <summary>Moves a character by a state machine. It writes the bones before OnLateFrame, where other code may correct them.</summary>
public sealed partial class Animator : Component
{
    private readonly Pose _pose = new();
    private readonly Dictionary<string, Clip> _overrides = [];
    private PoseTargets? _targets;
    private LayerPlayer[] _layers = [];
    private float _waitingSeconds;

    public AnimatorController? Controller
    {
        get;
        set
        {
            field = value;
            Reset();
        }
    }

    public float Speed { get; set; } = 1f;

    public bool MovesObject { get; set; }

    /// <summary>Whether only <see cref="Play"/> changes the state. For bodies that mirror another animator.</summary>
    public bool IsLed { get; set; }

    /// <summary>Walking speed of the first layer's clips in metres a second, in the character's own directions.</summary>
    public Vector3 GroundVelocity => _layers.Length > 0 ? _layers[0].GroundVelocity : Vector3.Zero;

    /// <summary>
    /// Begins anew with the first state of each layer and all parameters at 0. Clips that <see cref="Override"/> has replaced stay replaced.
    /// </summary>
    public void Reset()
    {
        _parameters = new float[Controller?.Parameters.All.Count ?? 0];
        _layers = [.. Controller?.Layers.Select(l => new LayerPlayer(this, l)) ?? []];
    }

    /// <summary>Replaces the clip of that name wherever the controller plays it; null restores the original.</summary>
    public void Override(string slot, Clip? clip)
    {
        if (clip is null)
        {
            _overrides.Remove(slot);
        }
        else
        {
            _overrides[slot] = clip;
        }
    }

    /// <param name="blend">Seconds of the change from one pose to the other.</param>
    /// <param name="time">Where the state's motion begins, in rounds: 0.5 is its middle.</param>
    /// <param name="speed">Factor for the playing speed until the layer next enters a state.</param>
    public void Play(string state, int layer = 0, float blend = 0.2f, float time = 0f, float speed = 1f)
    {
        if (layer < _layers.Length && _layers[layer].Layer.States.TryGetValue(state, out var found))
        {
            _layers[layer].Enter(found, blend, time, speed);
        }
        else
        {
            World.Log.WarnOnce($"The animator has no state \"{state}\" in layer {layer}");
        }
    }

    /// <summary>Name of the playing state, or of the next one during a transition; empty if there is none.</summary>
    public string StateName(int layer = 0) => layer < _layers.Length ? _layers[layer].State?.Name ?? "" : "";

    /// <summary>Rounds of the state's motion that have played: 0.5 is the middle of the first.</summary>
    public float StateTime(int layer = 0) => layer < _layers.Length ? (float)_layers[layer].Rounds : 0f;

    public int TimesEntered(int layer = 0) => layer < _layers.Length ? _layers[layer].TimesEntered : 0;

    public bool IsInTransition(int layer = 0) => layer < _layers.Length && _layers[layer].IsBlending;

    public void SetLayerWeight(int layer, float weight)
    {
        if (layer < _layers.Length)
        {
            _layers[layer].Weight = Math.Clamp(weight, 0f, 1f);
        }
    }

    /// <summary>Value of a named number in the playing clips, such as how wide the mouth smiles; 0 when no clip has it.</summary>
    public float Value(string name) =>
        _targets?.PlaceOfValue(name) is int place and >= 0 && place < _pose.Bones.Length ? _pose.Bones[place].Position.X : 0f;

    public void Advance(float seconds)
    {
        _targets ??= new PoseTargets(Object);
        foreach (var layer in _layers)
        {
            layer.Step(seconds, _targets, _parameters);
        }

        _pose.Reset(_targets);
        foreach (var layer in _layers)
        {
            _pose.Overlay(layer.Pose, layer.Weight, layer.MaskFor(_targets));
        }

        _targets.Write(_pose);
        if (MovesObject)
        {
            Transform.LocalPosition += Vector3.Transform(GroundVelocity * seconds, Transform.LocalRotation);
        }
    }

    internal Clip? OverrideOf(string slot) => _overrides.Count > 0 ? _overrides.GetValueOrDefault(slot) : null;

    internal void AdvanceOrWait(float seconds, bool now)
    {
        _waitingSeconds += seconds;
        if (now || _targets is null)
        {
            float all = _waitingSeconds;
            _waitingSeconds = 0f;
            Advance(all);
        }
        else
        {
            // Undoes the corrections that other code made in OnLateFrame.
            _targets.Write(_pose);
        }
    }

    protected internal override void OnEnable() => World.Get<AnimationSystem>();
}
