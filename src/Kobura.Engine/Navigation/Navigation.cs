namespace Kobura.Engine;

/// <summary>
/// Knows where people can walk. It is built from the solid colliders on a worker thread when a scene is entered.
/// </summary>
public sealed partial class Navigation : WorldSystem;
