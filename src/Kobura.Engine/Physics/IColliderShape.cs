namespace Kobura.Engine;

/// <summary>A shape in the solver that knows whose outline it is.</summary>
internal interface IColliderShape
{
    Collider Owner { get; }
}
