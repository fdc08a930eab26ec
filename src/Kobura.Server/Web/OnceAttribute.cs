namespace Kobura.Server.Web;

/// <summary>
/// Marks an action that pays, sends or uses up something. A retry after a lost answer gets the same answer, and nothing happens twice. Not for
/// actions that set or delete something: the player may have changed it back before the retry, so the retry must run.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OnceAttribute : Attribute;
