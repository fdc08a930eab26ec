namespace Kobura.Server.Web;

/// <summary>
/// The action pays, sends or uses up something. A retry after a lost answer gets the same answer, and nothing is done a second time. Not for
/// actions that set or delete something: the player may have changed it back meanwhile.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OnceAttribute : Attribute;
