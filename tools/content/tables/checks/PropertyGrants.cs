namespace Tavoro.Content;

/// <summary>Checks that what a row grants of a property does something, and stays within the property's cap.</summary>
static class PropertyGrants
{
    extension(SourceRow property)
    {
        /// <summary>Whether the values of this row of PropertyInfo multiply; otherwise they add up.</summary>
        public bool Multiplies => property["ProSymbol"].Int == 1;

        public bool IsPercent => property["ProType"].Int == 2;
    }

    extension(SourceTables tables)
    {
        public void ExpectGrant(Cell propertyId, Cell value)
        {
            var property = propertyId.RowIn(tables["PropertyInfo"]);
            if (property.Multiplies) value.Expect(value.Number >= 1, $"1 or more, as property {property.Id} multiplies");
            else value.Expect(value.Number > 0, $"more than 0, as property {property.Id} adds");

            var cap = property["Max"].Number;
            var share = property.IsPercent ? value.Number / 100 : value.Number;
            value.Expect(cap <= 0 || share <= cap, $"a value within the cap {cap} of property {property.Id}");
        }

        /// <summary>The same for a cell of the form "property|value".</summary>
        public void ExpectGrant(Cell pair) => tables.ExpectGrant(pair.Pair.Key, pair.Pair.Value);
    }
}
