/*
 * Checks that a dictionary stored in JSON as two parallel lists, keys and values, copes with lists
 * that don't match, and that a copied component doesn't share its dictionary with the template.
 */
using Dova.Engine;
using Vell.Collections;

namespace Vell.Tests.Collections;

public sealed class SerializableDictionaryTests
{
    [Theory]
    [InlineData("""{"keys":["a","b","a"],"values":[1,2,3]}""", """{"keys":["a","b"],"values":[3,2]}""")]
    [InlineData("""{"keys":["a"],"values":[1,2]}""", """{"keys":["a"],"values":[1]}""")]
    [InlineData("""{"keys":[],"values":[]}""", """{"keys":[],"values":[]}""")]
    public void What_was_read_is_written_back_clean(string stored, string written)
    {
        // With keys a, b, a and values 1, 2, 3, the second a overwrites 1 with 3 but keeps the
        // first place; a value without a key is dropped.
        var dictionary = Json.Read<SerializableDictionary<string, int>>(stored)!;
        Assert.Equal(written, Json.Write(dictionary));
    }

    [Fact]
    public void A_copied_component_has_its_own_dictionary()
    {
        App.Reset();
        var template = Templates.Build(() =>
        {
            var root = new SceneObject("Root");
            root.AddComponent<Holder>().Names.Add(1, "one");
            return root;
        });
        var copy = Templates.Instantiate(template).GetComponent<Holder>()!;
        copy.Names.Add(2, "two");

        Assert.Equal("one", copy.Names[1]);
        // If both components held one dictionary, the entry added to the copy would make this two.
        Assert.Single(template.GetComponent<Holder>()!.Names);
    }

    sealed class Holder : Component
    {
        public SerializableDictionary<int, string> Names = [];
    }
}
