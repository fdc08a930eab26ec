namespace Kobura.Engine;

/// <summary>Holds two bodies together as if they were one.</summary>
public sealed class FixedJoint : Joint;
