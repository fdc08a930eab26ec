/*
 * Reads an assembly's raw metadata and loads only the members that carry one of the given marks,
 * or the static classes in chosen namespaces. In walks the custom attribute table, IsOf compares
 * an attribute's type with the marks by name, and Resolve turns a hit into a reflection member.
 * Both searches start from TablesOf, which reads the loaded image in place.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Kobura.Engine;

/// <summary>
/// Finds marked code in an assembly's metadata tables. Reflection would load thousands of types that a game may never use, and keep an object for
/// every method in memory.
/// </summary>
public static unsafe class MarkedCode
{
    private const BindingFlags OwnMembers = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static IReadOnlyList<MemberInfo> In(Assembly assembly, params Type[] marks)
    {
        var (tables, module) = (TablesOf(assembly), assembly.ManifestModule);
        // Attributes of one type often share a constructor handle, so each constructor is compared
        // with the marks only once.
        var known = new Dictionary<EntityHandle, bool>();
        var marked = new HashSet<EntityHandle>();
        var found = new List<MemberInfo>();
        foreach (var handle in tables.CustomAttributes)
        {
            var attribute = tables.GetCustomAttribute(handle);
            if (!known.TryGetValue(attribute.Constructor, out bool isMark))
            {
                known[attribute.Constructor] = isMark = IsOf(tables, attribute.Constructor, marks);
            }

            // Add returns false for a member already met, so a method with two marks is listed
            // once. Catalogue.AddAll then reads all its catalogue marks itself.
            if (isMark && marked.Add(attribute.Parent) && Resolve(tables, module, attribute.Parent) is { } member)
            {
                found.Add(member);
            }
        }

        return found;
    }

    /// <summary>
    /// The types are resolved while the caller enumerates, and again with each new enumeration.
    /// </summary>
    public static IEnumerable<Type> StaticClasses(Assembly assembly, Func<string, bool> isChosen)
    {
        // Metadata has no flag for static: such a class is both abstract and sealed, so both bits
        // must be set.
        const TypeAttributes Static = TypeAttributes.Abstract | TypeAttributes.Sealed;
        var tables = TablesOf(assembly);
        return tables.TypeDefinitions
            .Where(t => tables.GetTypeDefinition(t) is var type && (type.Attributes & Static) == Static && isChosen(tables.GetString(type.Namespace)))
            .Select(t => assembly.ManifestModule.ResolveType(MetadataTokens.GetToken(t)));
    }

    /// <summary>
    /// The reader works on the assembly's own memory without a copy. An assembly built in memory
    /// has no such image.
    /// </summary>
    private static MetadataReader TablesOf(Assembly assembly) => assembly.TryGetRawMetadata(out byte* first, out int length)
        ? new MetadataReader(first, length) : throw new ArgumentException($"{assembly.FullName} was made while the program runs");

    private static bool IsOf(MetadataReader tables, EntityHandle constructor, Type[] marks)
    {
        // A mark declared in the scanned assembly has a method definition as its constructor. One
        // from another assembly has a member reference, whose parent is the type.
        var type = constructor.Kind == HandleKind.MethodDefinition ? tables.GetMethodDefinition((MethodDefinitionHandle)constructor).GetDeclaringType()
            : tables.GetMemberReference((MemberReferenceHandle)constructor).Parent;
        (StringHandle Space, StringHandle Name)? named = type.Kind switch
        {
            HandleKind.TypeDefinition when tables.GetTypeDefinition((TypeDefinitionHandle)type) is var own => (own.Namespace, own.Name),
            HandleKind.TypeReference when tables.GetTypeReference((TypeReferenceHandle)type) is var other => (other.Namespace, other.Name),
            _ => null,
        };
        // Comparing names avoids loading the attribute's type. An attribute derived from a mark
        // doesn't match. Metadata stores a missing namespace as an empty string, hence the
        // replacement for null.
        return named is var (space, name)
            && Array.Exists(marks, m => tables.StringComparer.Equals(name, m.Name) && tables.StringComparer.Equals(space, m.Namespace ?? ""));
    }

    private static MemberInfo? Resolve(MetadataReader tables, Module module, EntityHandle member)
    {
        int token = MetadataTokens.GetToken(member);
        switch (member.Kind)
        {
            case HandleKind.TypeDefinition:
                return module.ResolveType(token);
            case HandleKind.MethodDefinition:
                return module.ResolveMethod(token);
            case HandleKind.FieldDefinition:
                return module.ResolveField(token);
            case HandleKind.PropertyDefinition:
                var property = tables.GetPropertyDefinition((PropertyDefinitionHandle)member);
                // The declaring type is reached through the property's getter.
                var holder = tables.GetMethodDefinition(property.GetAccessors().Getter).GetDeclaringType();
                return module.ResolveType(MetadataTokens.GetToken(holder)).GetProperty(tables.GetString(property.Name), OwnMembers);
            // Marks on anything else, such as the assembly or a parameter, are left out by In.
            default:
                return null;
        }
    }
}
