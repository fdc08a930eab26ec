namespace Kobura.Engine;

/// <summary>A shape in the solver that knows its collider.</summary>
internal interface IColliderShape
{
    Collider Owner { get; }
}
