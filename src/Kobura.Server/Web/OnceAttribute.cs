namespace Kobura.Server.Web;

/// <summary>
/// Marks an action that pays, sends or uses up something. A retry after a lost answer gets the same answer, and nothing happens twice. Not for
/// actions that set or delete something: they must run again, since the player may have changed it back in the meantime.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OnceAttribute : Attribute;
