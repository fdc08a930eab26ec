namespace Kobura.Server.Web;

/// <summary>The action takes a save game, a picture or something else that is large, or keeps as much. Others get no more than a few texts.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LargeAttribute : Attribute;
