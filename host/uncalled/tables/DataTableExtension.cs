/*
 * Turns a table name into a row class by reflection, creates the table in the component, and fills
 * it once its asset's bytes arrive. A name that fails a check only logs a warning, so no table is
 * created and no asset is requested.
 */
using System.Text;

namespace Tavoro;

/// <summary>Loads one of the host's own tables, and reads single cells.</summary>
public static class DataTableExtension
{
    /// <summary>
    /// Goes before the bare table name, so "PropertyInfo" is looked up as Tavoro.GMPropertyInfo.
    /// </summary>
    public const string DataRowClassPrefixName = "Tavoro.GM";

    /// <summary>Creates the table "Name" or "Name_Variant" and starts to fill it from an asset in either form.</summary>
    public static void LoadDataTable(this DataTableComponent dataTableComponent, string dataTableName, string dataTableAssetName)
    {
        // Accepts one or two parts with a non-empty first: "A" and "A_B" pass, "" and "A_B_C"
        // don't.
        if (dataTableName.Split('_') is not ([[_, ..] name, .. var variant] and { Length: <= 2 }))
            Log.Warning("Data table name is invalid.");
        else if (Type.GetType(DataRowClassPrefixName + name) is not { } rowClass || rowClass.BaseType != typeof(GMModelBase))
            Log.Warning($"Can not get data row type with class name '{DataRowClassPrefixName}{name}'.");
        else
            Fill(dataTableComponent.CreateDataTable(rowClass, variant.FirstOrDefault("")), dataTableAssetName);
    }

    /// <summary>
    /// This and the parsers below give the cell to OfCell for a reader, then to that reader, so
    /// RowReader sets the accepted format.
    /// </summary>
    public static Color ParseColor32(string value) => RowReader.OfCell(value).Color32(value);

    public static Color ParseColor(string value) => RowReader.OfCell(value).Color(value);

    public static Quaternion ParseQuaternion(string value) => RowReader.OfCell(value).Quaternion(value);

    public static Rect ParseRect(string value) => RowReader.OfCell(value).Rect(value);

    public static Vector2 ParseVector2(string value) => RowReader.OfCell(value).Vector2(value);

    public static Vector3 ParseVector3(string value) => RowReader.OfCell(value).Vector3(value);

    public static Vector4 ParseVector4(string value) => RowReader.OfCell(value).Vector4(value);

    static void Fill(DataTableBase table, string asset) => GameEntryBase.Resource.LoadAsset<byte[]>(asset, bytes =>
    {
        // The comparison is case-sensitive: ".TXT" would be parsed as binary.
        if (Path.GetExtension(asset) == ".txt") table.ParseData(Encoding.UTF8.GetString(bytes));
        else table.ParseData(bytes);
    }, priority: HostConstant.AssetPriority.DataTableAsset);
}
