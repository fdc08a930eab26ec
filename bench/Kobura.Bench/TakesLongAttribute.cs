namespace Kobura.Bench;

/// <summary>A topic that runs only when it is named.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class TakesLongAttribute : Attribute;
