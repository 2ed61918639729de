using Tervik.Bench;

var table = new Table();
Frames.Measure(table);
Formulas.Measure(table);
Definitions.Measure(table);
Inventories.Measure(table);
WaitingCalls.Measure(table);
Motion.Measure(table);
Saving.Measure(table);
Interface.Measure(table);
BubblesAndRows.Measure(table);
Pictures.Measure(table);
return table.AllWithin ? 0 : 1;
