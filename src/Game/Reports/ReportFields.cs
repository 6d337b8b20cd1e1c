using System.Reflection;

namespace TobHelper;

internal static class ReportFields
{
    /// <summary>The values of a record by name, in its order. Those of its context stand beside them.</summary>
    public static Dictionary<string, object> Of<T>(T record) where T : struct
    {
        var fields = new Dictionary<string, object>();
        foreach (var property in typeof(T).GetProperties(BindingFlags.Instance | BindingFlags.Public))
        {
            var value = property.GetValue(record);
            if (value is ProgressionContextInfo context)
                context.AddTo(fields);
            else
                fields[property.Name] = value;
        }

        return fields;
    }
}
