using System.Collections;
using Quorel.Engine.Assets;

namespace Quorel.Engine.Templates;

/// <summary>The value of one authored member in a template, from which each copy gets its own.</summary>
abstract class TemplateValue
{
    public abstract object? CreateFor(SceneObject[] copies);
}

/// <summary>A value that is the same for all copies: a number, a text, or an object outside the template.</summary>
sealed class ConstantValue(object? value) : TemplateValue
{
    public object? Value => value;
    public override object? CreateFor(SceneObject[] copies) => value;
}

sealed class ObjectValue(int objectIndex) : TemplateValue
{
    public int ObjectIndex => objectIndex;
    public override object? CreateFor(SceneObject[] copies) => copies[objectIndex];
}

sealed class ComponentValue(int objectIndex, int componentIndex) : TemplateValue
{
    public int ObjectIndex => objectIndex;
    public int ComponentIndex => componentIndex;
    public override object? CreateFor(SceneObject[] copies) => copies[objectIndex].Components[componentIndex];
}

sealed class AssetValue(AssetReference reference, Type type) : TemplateValue
{
    public string Path => reference.Path;
    public override object? CreateFor(SceneObject[] copies) => reference.Read(type);
}

/// <summary>An array or a list.</summary>
sealed class ListValue(Type type, TemplateValue[] items) : TemplateValue
{
    public TemplateValue[] Items => items;

    public override object? CreateFor(SceneObject[] copies)
    {
        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, items.Length);
            for (int i = 0; i < items.Length; i++) array.SetValue(items[i].CreateFor(copies), i);
            return array;
        }
        var list = (IList)Activator.CreateInstance(type)!;
        foreach (var item in items) list.Add(item.CreateFor(copies));
        return list;
    }

    /// <summary>The type of the items, or null when the type is neither array nor list.</summary>
    public static Type? ItemTypeOf(Type type)
    {
        if (type.IsArray) return type.GetElementType();
        bool isList = type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);
        return isList ? type.GetGenericArguments()[0] : null;
    }
}

sealed class RecordValue(Type type, (AuthoredMember Member, TemplateValue Value)[] members) : TemplateValue
{
    public (AuthoredMember Member, TemplateValue Value)[] Members => members;

    public override object? CreateFor(SceneObject[] copies)
    {
        object record = Activator.CreateInstance(type, nonPublic: true)!;
        foreach (var (member, value) in members) member.Set(record, value.CreateFor(copies));
        return record;
    }
}
