using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Places.Maps;

/// <summary>Moves its object along a line and back, with a rest at its start, where people get on and off.</summary>
public sealed class Shuttles : Component
{
    // Metres within which a player sees it leave, and within which it waits for them, so many seconds longer than usual.
    private const float Near = 20f, Beside = 6f, Patience = 20f;

    private float _at;
    private float _rest;
    private bool _returns;

    /// <summary>In the space of the object's parent.</summary>
    public IReadOnlyList<Vector3> Line { get; set; } = [];

    /// <summary>Metres a second on the way out.</summary>
    public float Out { get; set; } = 2f;

    /// <summary>Metres a second on the way back.</summary>
    public float Back { get; set; } = 2f;

    /// <summary>Seconds it waits at its start.</summary>
    public float Rest { get; set; } = 12f;

    /// <summary>Looks along the line; it keeps its front on the way back.</summary>
    public bool Turns { get; set; }

    /// <summary>What a player reads whom it leaves behind for the first time; empty for nothing.</summary>
    public string Farewell { get; set; } = "";

    /// <summary>Whether it stands still for the player, who is beside it: others leave them the first choice of a seat.</summary>
    public bool IsWaiting => _at == 0f && _rest > -Patience && Avatar.Own(World) is { } player && !Carries(player)
        && Vector3.Distance(player.Transform.Position, Transform.Position) < Beside;

    protected override void OnWake()
    {
        _rest = Rest;
        Place();
    }

    protected override void OnFrame(float seconds)
    {
        if (Line.Count < 2 || (_rest -= seconds) > 0f)
        {
            return;
        }

        if (IsWaiting)
        {
            return;
        }

        if (_at == 0f && Farewell.Length > 0 && Avatar.Own(World) is { } player && !Carries(player)
            && Vector3.Distance(player.Transform.Position, Transform.Position) < Near)
        {
            World.Interface.Notice(Farewell);
            Farewell = "";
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
