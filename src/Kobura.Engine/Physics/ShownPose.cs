using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Shows a moving object between its last two places, and puts it back before the next step. A position that other code sets in between stays.
/// </summary>
internal sealed class ShownPose
{
    private Transform? _transform;
    private Vector3 _from;
    private Vector3 _to;
    private Quaternion _fromTurn;
    private Quaternion _toTurn;
    private bool _hasRotation;
    // -1 until the object is shown.
    private int _version;
    private Vector3 _shownPosition;

    private bool IsAsShown => _hasRotation ? _transform!.Version == _version : _transform!.LocalPosition == _shownPosition;

    /// <summary>Call this before the object gets the new position.</summary>
    /// <param name="rotation">Null when other code turns the object.</param>
    public void Note(Transform transform, Vector3 position, Quaternion? rotation)
    {
        _transform = transform;
        _from = transform.Position;
        _to = position;
        _hasRotation = rotation is not null;
        if (rotation is { } turn)
        {
            _fromTurn = transform.Rotation;
            _toTurn = turn;
        }

        _version = -1;
    }

    public void Show(float part)
    {
        if (_transform is null || (_version >= 0 && !IsAsShown))
        {
            _transform = null;
            return;
        }

        Place(Vector3.Lerp(_from, _to, part), _hasRotation ? Quaternion.Slerp(_fromTurn, _toTurn, part) : default);
    }

    public void Undo()
    {
        if (_transform is not null && _version >= 0 && IsAsShown)
        {
            Place(_to, _toTurn);
        }

        _transform = null;
    }

    private void Place(Vector3 position, Quaternion rotation)
    {
        _transform!.Position = position;
        if (_hasRotation)
        {
            _transform.Rotation = rotation;
        }

        _ = _transform.WorldMatrix;
        (_version, _shownPosition) = (_transform.Version, _transform.LocalPosition);
    }
}
