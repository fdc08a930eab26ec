using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Player;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

/// <summary>Moves its object along a line and back, with a rest at the start.</summary>
public sealed class Shuttles : Component
{
    private const float Near = 20f, Beside = 6f, MostSeconds = 20f;

    private const float Coming = 0.5f, Courtesy = 2f;

    private float _at;
    private float _rest;
    private float _far = float.MaxValue;
    private bool _returns;
    private bool _hasTold;

    private bool _isNew;

    /// <summary>Points of the way, in the space of the object's parent.</summary>
    public IReadOnlyList<Vector3> Line { get; set; } = [];

    public float Out { get; set; } = 2f;

    public float Back { get; set; } = 2f;

    public float Rest { get; set; } = 12f;

    /// <summary>On the way back the object moves backwards.</summary>
    public bool Turns { get; set; }

    /// <summary>Text for a player who misses the ride, shown once; empty for none.</summary>
    public string Farewell { get; set; } = "";

    /// <summary>Text for a player at the start while the ride is away, by the seconds until its return; null for none.</summary>
    public Func<int, string>? IsBackIn { get; set; }

    /// <summary>Whether the ride waits at its start for the player beside it.</summary>
    public bool IsWaiting => _at == 0f && _rest > -MostSeconds && _far < Beside;

    private Vector3 Start => Transform.Parent?.Point(Line[0]) ?? Line[0];

    private float Left
    {
        get
        {
            float back = 0f, there = 0f;
            for (int i = 0; i < Line.Count - 1; i++)
            {
                float length = Vector3.Distance(Line[i], Line[i + 1]), done = Math.Clamp(_at - i, 0f, 1f);
                back += length * (_returns ? done : 1f);
                there += _returns ? 0f : length * (1f - done);
            }

            return (there / Out) + (back / Back);
        }
    }

    protected override void OnWake()
    {
        _rest = Rest;
        Place();
    }

    protected override void OnStart() => _isNew = Object.GetAbove<BuildingGround>() is not null && Object.GetBelow<Seat>() is not null;

    protected override void OnFrame(float seconds)
    {
        if (Line.Count < 2)
        {
            return;
        }

        Watch(seconds);
        if (_isNew)
        {
            (_isNew, _rest) = (Object.AllBelow<Seat>().All(static s => s.IsFree), Courtesy);
            return;
        }

        if ((_rest -= seconds) > 0f || IsWaiting)
        {
            return;
        }

        if (_at == 0f)
        {
            _hasTold = false;
            if (Farewell.Length > 0 && _far < Near)
            {
                World.Interface.Notice(Farewell);
                Farewell = "";
            }
        }

        int step = Math.Clamp((int)_at, 0, Line.Count - 2);
        float length = MathF.Max(0.01f, Vector3.Distance(Line[step], Line[step + 1]));
        _at += (_returns ? -Back : Out) * seconds / length;
        if (_at >= Line.Count - 1)
        {
            (_at, _returns) = (Line.Count - 1, true);
        }
        else if (_at <= 0f)
        {
            (_at, _returns, _rest) = (0f, false, Rest);
        }

        Place();
    }

    private void Watch(float seconds)
    {
        float far = Avatar.Own(World) is { } player && !Carries(player) ? Vector3.Distance(player.Transform.Position, Start) : float.MaxValue;
        bool comes = Rest > Courtesy && far < Near && far < _far - (Coming * seconds);
        _far = far;
        if (_at == 0f)
        {
            _rest = comes ? MathF.Max(_rest, Courtesy) : _rest;
        }
        else if (IsBackIn is not null && !_hasTold && far < Beside)
        {
            _hasTold = true;
            World.Interface.Notice(IsBackIn((int)MathF.Ceiling(Left)));
        }
    }

    private bool Carries(Avatar player) => player.Object.Get<Sitter>()?.Seat?.Object.GetAbove<Shuttles>() == this;

    private void Place()
    {
        if (Line.Count < 2)
        {
            return;
        }

        int step = Math.Clamp((int)_at, 0, Line.Count - 2);
        Transform.LocalPosition = Vector3.Lerp(Line[step], Line[step + 1], _at - step);
        if (Turns)
        {
            var way = Line[step + 1] - Line[step];
            Transform.LocalRotation = Quaternion.Slerp(Transform.LocalRotation, Angles.Look(way), 0.15f);
        }
    }
}
