using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Stowa;

/// <summary>
/// JSON as saves hold it: plain, and untouched by the rules for content, which may change while old saves must stay readable.
/// </summary>
static class SaveJson
{
    public static readonly JsonSerializerSettings Rules = new()
    {
        ContractResolver = new ReflectingResolver(),
        DateParseHandling = DateParseHandling.None,
    };

    public static string Write(object? value) => JsonConvert.SerializeObject(value, Rules);

    public static T? Read<T>(string text) => JsonConvert.DeserializeObject<T>(text, Rules);

    /// <summary>Compiling access to a hundred fields would cost a start more than it ever saves.</summary>
    sealed class ReflectingResolver : DefaultContractResolver
    {
        protected override IValueProvider CreateMemberValueProvider(MemberInfo member) => new ReflectionValueProvider(member);
    }
}
